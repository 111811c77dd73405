namespace Strikora.Stage;

/// <summary>
/// One pass: its start and end, whether the passing team attacks to the left, whether a team-mate got the ball, and
/// after how many seconds somebody had it.
/// </summary>
readonly record struct PassNote(Vector3 From, Vector3 To, bool Leftwards, bool Done, float Seconds);
