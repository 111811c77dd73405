namespace Strikora.Practice;

/// <summary>Free kicks against a sliding wall and a real goalkeeper.</summary>
public sealed class FreeKickRealGK : FreeKickChallenge
{
    static Branka GuardedGoal => Stadium.Instance!.Branka(FieldSide.Right);

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddKeeper(teamB);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);

        // Some spots lie in the penalty area. The goalkeeper would come out for such a ball before the kick.
        GuardedGoal.SetPenaltyNotify(false);
        Ball.UpdateOwnership(Player, force: true);
        PlaceKeeper(_enemyPlayer[0]);
    }

    public override void Next()
    {
        base.Next();
        GuardedGoal.SetPenaltyNotify(true);
    }
}
