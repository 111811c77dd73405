namespace Strikora.CareerLevels;

/// <summary>Two against two: the user must win the ball from two attackers, who pass only once.</summary>
public abstract class StopThePair : DefendingPratcise
{
    bool passedOnce;

    protected abstract LevelButtons TackleButtons { get; }

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);

        // Only the user's defender and the ball are kept in view, since the user can't switch to the other defender,
        // who may be far away.
        KeepInView(Player, Ball);
    }

    public override void Restart(bool first)
    {
        OfferButtons(TackleButtons | LevelButtons.Defending);
        base.Restart(first);
        passedOnce = false;
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut)
    {
        StopPlayers(_enemyPlayer);
        Fail();
    }

    protected override void UpdateAttempt()
    {
        if (TackleButtons == LevelButtons.Special)
        {
            ForbidSecondSlide();
        }
        base.UpdateAttempt();
    }

    protected override void Pass(SoccerPlayer attacker, SoccerPlayer partner)
    {
        if (!passedOnce)
        {
            passedOnce = true;
            base.Pass(attacker, partner);
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        if (success)
        {
            StopPlayers(_enemyPlayer);
        }
        else
        {
            pratciseCheckpoint.RedColors();
        }
    }
}
