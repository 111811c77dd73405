namespace Strikora.Stage;

/// <summary>One pass, which is completed if a team-mate gets the ball.</summary>
readonly record struct PassRecord(Vector3 Start, Vector3 End, bool AttacksLeft, bool IsCompleted, float Seconds);
