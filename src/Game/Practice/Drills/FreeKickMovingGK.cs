namespace Strikora.Practice;

/// <summary>Free kicks against a sliding wall and a dummy that slides along the goal line.</summary>
public sealed class FreeKickMovingGK : FreeKickChallenge
{
    public const float KeeperReach = 9.5f;
    const float KeeperSpeed = 10;
    const float KeeperScatter = 6;

    public required Transform gkPanak;

    float gkPanakDirection;

    public override void Restart(bool first)
    {
        base.Restart(first);
        gkPanak.Position = gkPanak.Position with { Z = Chance.Range(-KeeperScatter, KeeperScatter) };
        gkPanakDirection = RandomDirection();
    }

    protected override void UpdateAttempt()
    {
        Slide(gkPanak, ref gkPanakDirection, KeeperSpeed, middle: 0, KeeperReach);
        base.UpdateAttempt();
    }
}
