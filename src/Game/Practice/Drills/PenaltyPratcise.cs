namespace Strikora.Practice;

/// <summary>A penalty at the goal at +x. The user is the kicker or the goalkeeper.</summary>
public class PenaltyPratcise : PratciseWithEmotions
{
    public required bool isAttackingMode;

    PenaltyStation station = null!;

    protected bool WasKicked => station.WasKicked;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        station = new(AddKeeper(isAttackingMode ? teamB : teamA), isAttackingMode ? AddPlayer() : AddOpponent());
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        station.SetUpShot(this);
    }

    public override void Next() => station.Next();

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal == isAttackingMode);

    protected override void UpdateAttempt()
    {
        station.Update();
        if (station.IsSaved || (station.WasKicked && BallCannotScore))
        {
            Report(success: !isAttackingMode);
        }
    }
}
