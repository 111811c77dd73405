namespace Strikora.Minigames;

/// <summary>Lane of a computer-controlled runner: start, obstacles and finish.</summary>
public sealed record RivalLane(Transform Start, Obstacle[] Obstacles, PratciseCheckpoint Finish);
