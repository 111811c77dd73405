namespace Strikora.Stage;

/// <summary>One shot, and how it ended: g for a goal, s saved, b blocked, o off target.</summary>
readonly record struct ShotRecord(Vector3 Position, bool AttacksLeft, char Outcome);
