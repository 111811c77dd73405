namespace Strikora.Practice;

/// <summary>Two against two: the user must win the ball before an opponent has carried it into the zone.</summary>
public class DefendingPratcise : TwoAgainstTwo
{
    const float PassLeadDistance = 10;

    /// <summary>Position at which the opponents shoot once they have reached the zone.</summary>
    public required Transform goal;

    protected override SoccerPlayer[] Attackers => _enemyPlayer;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.Pass | LevelButtons.Shoot | LevelButtons.Defending);

        // An attacker who has reached the zone shoots instead of cheering.
        enemyEmotions = false;
    }

    protected override void UpdateAttempt()
    {
        if (Ball.Owner is { ParentTeam.IsPlayerControlled: true })
        {
            Success();
        }
        for (int i = 0; i < PlayersPerTeam && !blockAll; i++)
        {
            if (!_player[i].IsPlayerControlled)
            {
                Defend(_player[i], _enemyPlayer[i]);
            }
            EnemyController(i);
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        StopPlayers(_enemyPlayer);
        if (!success)
        {
            pratciseCheckpoint.RedColors();
        }
    }

    void Defend(SoccerPlayer defender, SoccerPlayer marked)
    {
        if (marked.HasBall)
        {
            defender.SetFocusTarget(marked, indicators: false);
        }
        else
        {
            defender.MoveAndChangeState(
                !Ball.HasOwner && HasBallLanded ? Ball.Position : marked.Position,
                allowSprint: false
            );
        }
    }

    void EnemyController(int index)
    {
        var attacker = _enemyPlayer[index];
        var partner = _enemyPlayer[1 - index];
        MoveAttacker(index);
        if (attacker.HasBall && isAttackerInZone[index])
        {
            Fail();
            if (attacker.CanShoot)
            {
                attacker.SetShotPower(.5f);
                attacker.ShootBall(
                    goal.Position + new Vector3(GameRandom.Range(-10f, 0), 0, GameRandom.Range(-7.5f, 7.5f))
                );
            }
        }
        else if (ShouldPass(attacker, partner))
        {
            Pass(attacker, partner);
        }
    }

    protected virtual void Pass(SoccerPlayer attacker, SoccerPlayer partner) =>
        attacker.PassBall(
            partner,
            overridePassPosition: true,
            partner.Position + partner.Transform.Forward * PassLeadDistance
        );
}
