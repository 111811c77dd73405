namespace Strikora.CareerLevels;

/// <summary>The player must reach the finish past guards who patrol from one side of the lane to the other.</summary>
public sealed class MovementCareer3 : GuardedLane
{
    public const float PatrolHalfWidth = 20.5f;

    /// <summary>Distance in units from the lane's centre at which a guard turns back.</summary>
    const float GuardTurnBackDistance = 20;

    /// <summary>Minimum number of free starting positions between neighbouring guards, counted across the lane.</summary>
    const int MinFreePositionsBetweenGuards = 2;

    /// <summary>The red zones around the guards. Their positions in the layout tell where the guards patrol.</summary>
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
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        int before = -2 * OpponentStartPositionsPerSide;
        for (int i = 0; i < checkpoints.Length; i++)
        {
            int step;
            do
            {
                step = GameRandom.Range(-OpponentStartPositionsPerSide, OpponentStartPositionsPerSide + 1);
            } while (Math.Abs(step - before) <= MinFreePositionsBetweenGuards);
            before = step;
            PlaceFigure(_enemyPlayer[i], defaultPositions[i] + Vector3.UnitZ * step * OpponentStartSpacing, yaw: -90);
        }
        UpdateCheckpoints();
    }

    protected override void UpdateAttempt()
    {
        MoveEnemyPlayers();
        UpdateCheckpoints();
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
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
            float side = MathF.Abs(z) < GuardTurnBackDistance ? GameRandom.Value - .5f : -z;
            var destination = new Vector3(
                defaultPositions[i].X,
                guard.Position.Y,
                MathF.CopySign(PatrolHalfWidth, side)
            );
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
