namespace Strikora.Stage;

/// <summary>
/// One pass: its start and end, whether the passing team attacks to the left, whether a team-mate got the ball, and how many
/// seconds the pass took.
/// </summary>
readonly record struct PassRecord(Vector3 Start, Vector3 End, bool AttacksLeft, bool IsCompleted, float Seconds);
