namespace Strikora.Practice;

/// <summary>Free kicks past a wall that slides sideways. The stars depend on the number of kicks taken.</summary>
public abstract class FreeKickChallenge : DailyChallengePratcise
{
    public const float MaxWallOffset = 5;
    const float WallSpeed = 3;
    const float MaxWallStartOffsetX = 10;
    const float MaxWallStartOffsetZ = 2.5f;

    public required FreeKickStation station;

    /// <summary>The wall of training dummies (Slovak: panáci). It slides along <see cref="panaciLine"/>.</summary>
    public required Transform panaciPosition;
    public required Transform panaciLine;

    /// <summary>Zone in the goal's mouth, whose colour shows whether the shot was a goal.</summary>
    public required PratciseCheckpoint pc;

    Vector3 defaultPos;
    Vector3 panaciDefaultPos;
    float panaciDirection;

    public override bool IsWinCertain => HasWonByKicks(station);

    /// <summary>Number of kicks, including the present one.</summary>
    protected override float ResultForStars => _challengeType == LevelChallengeType.Attempts ? _objectives + 1 : 0;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        _pratcise.ShowPlayerArrow(false);
        defaultPos = station.ballPosition.Position;
        panaciDefaultPos = panaciPosition.Position;
        AddPlayer();
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        station.ballPosition.Position = FreeKickPratcise.GetRandomSpotNear(defaultPos);
        station.SetUpShot(this);
        panaciPosition.Position =
            panaciDefaultPos
            + new Vector3(
                GameRandom.Range(0, MaxWallStartOffsetX),
                0,
                GameRandom.Range(-MaxWallStartOffsetZ, MaxWallStartOffsetZ)
            );
        panaciLine.Position = panaciPosition.Position;
        panaciDirection = GetRandomSign();
        pc.GreenColors();
        pc.StopParticles();
    }

    public override void Next() => station.HandleKick(openPlay: false);

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal);

    protected static float GetRandomSign() => GameRandom.Range(0, 2) == 0 ? -1 : 1;

    /// <summary>Moves an object along z, and reverses its direction at the maximum distance from the centre.</summary>
    protected static void MoveBackAndForth(
        Transform mover,
        ref float direction,
        float speed,
        float centre,
        float maxDistance
    )
    {
        mover.Position += Vector3.UnitZ * direction * speed * Time.Delta;
        float off = mover.Position.Z - centre;
        if (MathF.Abs(off) >= maxDistance)
        {
            direction = -MathF.Sign(off);
        }
    }

    protected override void UpdateAttempt()
    {
        MoveBackAndForth(panaciPosition, ref panaciDirection, WallSpeed, panaciLine.Position.Z, MaxWallOffset);
        FailIfMissed(station);
    }

    protected override void OnAttemptEnded(bool success)
    {
        _objectives++;
        StopPlayers(_player);
        pc.ShowResult(success);
        if (success)
        {
            pc.PlayParticles();
        }
    }
}
