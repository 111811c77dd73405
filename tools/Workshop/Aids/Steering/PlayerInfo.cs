namespace Strikora.Workshop;

/// <summary>What the test bed measures between two players.</summary>
readonly record struct PlayerInfo(float Distance);
