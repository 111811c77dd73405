namespace Strikora.Workshop;

/// <summary>Distance in units between two players of the steering test.</summary>
readonly record struct PlayerInfo(float Distance);
