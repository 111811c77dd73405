namespace Strikora.Practice;

/// <summary>Free kicks against a sliding wall and a real goalkeeper.</summary>
public sealed class FreeKickRealGK : FreeKickChallenge
{
    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddKeeper(teamB);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        Ball.UpdateOwnership(Player, force: true);
        PlaceKeeper(_enemyPlayer[0]);
    }
}
