namespace Strikora.CareerLevels;

/// <summary>
/// A free kick past a wall. With each objective, the spot moves farther from the goal or farther to the side.
/// </summary>
public sealed class KicksCareer1 : PratciseWithEmotions
{
    /// <summary>Position of the wall, as a fraction (0 to 1) of the distance from the ball to the goal.</summary>
    const float WallDistanceFraction = .4f;

    /// <summary>
    /// Rectangle in which the ball is placed for each objective. Its corners are relative to the free-kick spot in the
    /// layout.
    /// </summary>
    static readonly (Vector2 From, Vector2 To)[] ballAreaByObjective =
    [
        (new(-5, -5), new(5, 5)),
        (new(-10, -15), new(-5, -5)),
        (new(-15, 15), new(-10, 25)),
    ];

    public required FreeKickStation station;
    public required Transform panaciPosition;

    /// <summary>Green zone that marks the goal as the target. It doesn't affect the result.</summary>
    public required PratciseCheckpoint pc;
    public bool withObstacles = true;
    public bool hidePlayerArrow;

    Vector3 defaultPos;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        _pratcise.ShowPlayerArrow(!hidePlayerArrow);
        defaultPos = station.ballPosition.Position;
        panaciPosition.Object.SetActive(withObstacles);
        AddPlayer();
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        var (from, to) = ballAreaByObjective[
            _pratcise.ActualObjectives < ballAreaByObjective.Length ? _pratcise.ActualObjectives : 0
        ];
        var spot = defaultPos + new Vector3(GameRandom.Range(from.X, to.X), 0, GameRandom.Range(from.Y, to.Y));
        station.ballPosition.Position = spot;
        station.SetUpShot(this);
        panaciPosition.Position = Maths.Lerp(spot, new(PitchDimensions.HalfLength, 0, 0), WallDistanceFraction);
        pc.ShowAsTarget();
    }

    public override void Next() => station.HandleKick(openPlay: false);

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal);

    protected override void UpdateAttempt() => FailIfMissed(station);

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        pc.ShowShotResult(success);
    }
}
