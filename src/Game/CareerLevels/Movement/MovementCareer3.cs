namespace Strikora.CareerLevels;

/// <summary>The player must reach the finish past guards who patrol from one side of the lane to the other.</summary>
public sealed class MovementCareer3 : GuardedLane
{
    public const float PatrolReach = 20.5f;

    /// <summary>
    /// Distance in units from the lane's centre beyond which a guard has reached the side and turns back.
    /// </summary>
    const float NearSide = 20;

    /// <summary>
    /// Number of starting positions up to which neighbouring guards would start too close to each other.
    /// </summary>
    const int LeastStepsApart = 2;

    /// <summary>
    /// The red zones around the guards. Each guard patrols the line on which the zone lies in the layout.
    /// </summary>
    public required PratciseCheckpoint[] checkpoints;

    Vector3[] defaultPositions = [];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        defaultPositions = [.. checkpoints.Select(zone => zone.Position)];
        foreach (var _ in checkpoints)
        {
            AddOpponent();
        }
        UseButtons(LevelButtons.Special | LevelButtons.Unopposed);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        int before = -2 * LaneSteps;
        for (int i = 0; i < checkpoints.Length; i++)
        {
            int step;
            do
            {
                step = Chance.Range(-LaneSteps, LaneSteps + 1);
            } while (Math.Abs(step - before) <= LeastStepsApart);
            before = step;
            PlaceFigure(_enemyPlayer[i], defaultPositions[i] + Vector3.UnitZ * step * LaneStep, yaw: -90);
        }
        UpdateCheckpoints();
    }

    protected override void UpdateAttempt()
    {
        MoveEnemyPlayers();
        UpdateCheckpoints();
    }

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        StopPlayers(_enemyPlayer);
    }

    void MoveEnemyPlayers()
    {
        for (int i = 0; i < _enemyPlayer.Length; i++)
        {
            var guard = _enemyPlayer[i];
            if (guard.Controller.IsMoving)
            {
                continue;
            }
            float z = guard.Position.Z;
            float side = MathF.Abs(z) < NearSide ? Chance.Value - .5f : -z;
            var destination = new Vector3(defaultPositions[i].X, guard.Position.Y, MathF.CopySign(PatrolReach, side));
            guard.MoveAndChangeState(destination, allowSprint: false);
            guard.Controller.SetMovementSpeed(.25f, .75f, isMoving: true);
        }
    }

    void UpdateCheckpoints()
    {
        for (int i = 0; i < checkpoints.Length; i++)
        {
            checkpoints[i].Transform.Position = _enemyPlayer[i].Position.Flat();
        }
    }
}
