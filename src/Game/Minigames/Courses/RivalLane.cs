namespace Strikora.Minigames;

/// <summary>Where a computer runner starts, what he runs through, and where he finishes.</summary>
public sealed record RivalLane(Transform Start, Obstacle[] Obstacles, PratciseCheckpoint Finish);
