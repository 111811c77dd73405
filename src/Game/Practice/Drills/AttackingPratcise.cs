namespace Strikora.Practice;

/// <summary>Two against two: the user must score from inside the zone before an opponent has the ball.</summary>
public sealed class AttackingPratcise : TwoAgainstTwo
{
    /// <summary>Whether the ball is in the net after a shot from outside the zone, which doesn't count.</summary>
    bool isGoalInvalid;

    protected override SoccerPlayer[] Attackers => _player;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.Pass | LevelButtons.Shoot | LevelButtons.Special);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        isGoalInvalid = false;
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut)
    {
        int kicker = Array.IndexOf(_player, Ball.PreviousOwner);
        bool isCarriedIn = goal && Ball.HasOwner;
        if (goal && !isCarriedIn && kicker >= 0 && isAttackerInZone[kicker])
        {
            Success();
        }
        else if (behindGoal || aut || isCarriedIn)
        {
            Fail();
        }
        isGoalInvalid = goal;
    }

    protected override void UpdateAttempt()
    {
        if (Ball.Owner is { ParentTeam.IsPlayerControlled: false } || (isGoalInvalid && IsLooseBallAtRest))
        {
            Fail();
            return;
        }
        for (int i = 0; i < PlayersPerTeam; i++)
        {
            if (Ball.Owner is { } holder)
            {
                _enemyPlayer[i].SetFocusTarget(holder, indicators: false);
            }
            else
            {
                _enemyPlayer[i].MoveAndChangeState(Ball.Position, allowSprint: false);
            }

            // The user always controls the player with the ball, so the computer never has to pass here.
            if (!_player[i].IsPlayerControlled)
            {
                MoveAttacker(i);
            }
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        pratciseCheckpoint.ShowResult(success);
        StopPlayers(_player);
        StopPlayers(_enemyPlayer);
    }
}
