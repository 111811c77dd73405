namespace Strikora.Practice;

/// <summary>Free kicks against a sliding wall and a dummy that slides along the goal line.</summary>
public sealed class FreeKickMovingGK : FreeKickChallenge
{
    public const float MaxKeeperOffset = 9.5f;
    const float KeeperSpeed = 10;
    const float MaxKeeperStartZ = 6;

    public required Transform gkPanak;

    float gkPanakDirection;

    public override void Restart(bool first)
    {
        base.Restart(first);
        gkPanak.Position = gkPanak.Position with { Z = GameRandom.Range(-MaxKeeperStartZ, MaxKeeperStartZ) };
        gkPanakDirection = GetRandomSign();
    }

    protected override void UpdateAttempt()
    {
        MoveBackAndForth(gkPanak, ref gkPanakDirection, KeeperSpeed, centre: 0, MaxKeeperOffset);
        base.UpdateAttempt();
    }
}
