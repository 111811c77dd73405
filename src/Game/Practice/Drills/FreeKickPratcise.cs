namespace Strikora.Practice;

/// <summary>The user must score with a free kick past a fixed wall into an empty goal.</summary>
public sealed class FreeKickPratcise : PratciseWithEmotions
{
    /// <summary>
    /// Maximum distance in units, along and across the pitch, by which the free-kick spot is moved at random.
    /// </summary>
    const float MaxFreeKickSpotOffset = 10;

    public required FreeKickStation station;

    Vector3 defaultPos;

    public static Vector3 GetRandomSpotNear(Vector3 place) =>
        place
        + new Vector3(
            GameRandom.Range(-MaxFreeKickSpotOffset, MaxFreeKickSpotOffset),
            0,
            GameRandom.Range(-MaxFreeKickSpotOffset, MaxFreeKickSpotOffset)
        );

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        defaultPos = station.ballPosition.Position;
        AddPlayer();
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        station.ballPosition.Position = GetRandomSpotNear(defaultPos);
        station.SetUpShot(this);
    }

    public override void Next() => station.HandleKick(openPlay: false);

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal);

    protected override void UpdateAttempt() => FailIfMissed(station);

    protected override void OnAttemptEnded(bool success) => StopPlayers(_player);
}
