namespace Strikora.Stage;

/// <summary>One shot and its end: g goal, s saved, b blocked, o off target.</summary>
readonly record struct ShotNote(Vector3 From, bool Leftwards, char End);
