namespace Strikora.Minigames;

/// <summary>One shot at a mini goal. The gate opens after it, goal or not.</summary>
public sealed class ObstacleMinigoal : Obstacle
{
    public required Transform BallPosition { get; init; }

    public override void ObstacleState(bool fail) => LowerGate();

    public override void UpdateObstacle()
    {
        foreach (var zone in BadCheckpoints.Concat(GoodCheckpoints))
        {
            if (zone.CheckpointType == CheckpointType.Minigoal)
            {
                zone.Object.SetActive(false);
            }
        }
        ObstacleState(fail: true);
    }
}
