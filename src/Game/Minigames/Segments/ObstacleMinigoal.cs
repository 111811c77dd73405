namespace Strikora.Minigames;

/// <summary>A segment with one shot at a mini goal. After the shot the gate opens, whether it was a goal or not.</summary>
public sealed class ObstacleMinigoal : Obstacle
{
    public required Transform BallPosition { get; init; }

    public override void ObstacleState(bool fail) => OpenGate();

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
