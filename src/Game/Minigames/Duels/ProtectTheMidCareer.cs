using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>
/// A challenge in which the ball jumps from attacker to attacker around a circle and stops at one of them. The player must
/// tackle that attacker before the attacker reaches the centre.
/// </summary>
public sealed class ProtectTheMidCareer : DailyChallengePratcise
{
    // Codes that tell the level's zones apart.
    public const int CentreZoneCode = -1;
    public const int BorderZoneCode = -2;

    const float MaxSecondsBetweenBallJumps = .25f;
    const float MinSecondsBetweenBallJumps = .05f;
    const float BallDistanceFromAttacker = 5;
    const float AttackerSpeedFraction = .75f;

    public required PratciseCheckpoint zoneCheckpoint;
    public required PratciseCheckpoint midCheckpoint;

    /// <summary>Positions of the attackers, who face the centre.</summary>
    public required Transform[] enemyPositions;

    /// <summary>Lights up the ball's position while the ball jumps from attacker to attacker.</summary>
    public required SpriteRenderer spotlight;

    int ballPlaceIndex;
    bool ballHadOwner;

    /// <summary>Whether the ball has stopped at an attacker, so that the duel is on.</summary>
    public bool IsDuelRunning => !blockAll;

    public SoccerPlayer Attacker => _enemyPlayer[ballPlaceIndex];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        foreach (var _ in enemyPositions)
        {
            AddOpponent();
        }
        Controls.LockJoystick(false);
        FreezeCamera(zoneCheckpoint.Position - Vector3.UnitZ * 4);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void Restart(bool first)
    {
        StopCoroutines();
        ballHadOwner = false;
        OfferButtons(LevelButtons.Special | LevelButtons.Defending);
        PlaceBall(0);
        PlaceFigure(Player, zoneCheckpoint.Position, 180);
        for (int i = 0; i < enemyPositions.Length; i++)
        {
            PlaceFigure(_enemyPlayer[i], enemyPositions[i]);
        }
        zoneCheckpoint.GreenColors();
        midCheckpoint.WhiteColors();
        base.Restart(first);
    }

    public override void Play()
    {
        _pratcise.Bubble.DefaultState();
        Block();
        Run(PlaceBallRandom());
    }

    public override void Success(bool checkpoint) => EndDuel(success: true);

    public override void Fail(bool checkpoint) => EndDuel(success: false);

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == CentreZoneCode && soccerPlayer == Attacker.Object)
        {
            Fail();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && checkpoint.IntData == BorderZoneCode && soccerPlayer == Player.Object)
        {
            zoneCheckpoint.RedColors();
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        ForbidSecondSlide();
        ballHadOwner |= Ball.HasOwner;
        if (ballHadOwner && !Attacker.HasBall)
        {
            Success();
        }
        else if (TickTimer())
        {
            Fail();
        }
        else if (!ballHadOwner && DistanceFromCentre(Attacker.Position) < DistanceFromCentre(Ball.Position))
        {
            Attacker.GiveBall(Ball);
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        StopPlayers(_enemyPlayer);
        midCheckpoint.ShowResult(success);
    }

    static float RandomJumpIntervalStep() => GameRandom.Range(.05f, .075f);

    float DistanceFromCentre(Vector3 position) => (position - midCheckpoint.Position).Flat().Length();

    /// <summary>Ends a duel and counts it. The fewer duels the player needs, the better the result.</summary>
    void EndDuel(bool success)
    {
        _objectives += blockAll ? 0 : 1;
        Report(success);
    }

    IEnumerator<Wait> PlaceBallRandom()
    {
        for (
            float seconds = MaxSecondsBetweenBallJumps;
            seconds > MinSecondsBetweenBallJumps;
            seconds -= RandomJumpIntervalStep()
        )
        {
            yield return Wait.Seconds(seconds);
            MoveBallToNextAttacker();
        }
        for (int count = GameRandom.Range(8, 17); count > 0; count--)
        {
            yield return Wait.Seconds(MinSecondsBetweenBallJumps);
            MoveBallToNextAttacker();
        }
        for (
            float seconds = MinSecondsBetweenBallJumps + RandomJumpIntervalStep();
            seconds <= MaxSecondsBetweenBallJumps;
            seconds += RandomJumpIntervalStep()
        )
        {
            yield return Wait.Seconds(seconds);
            MoveBallToNextAttacker();
        }
        base.Play();
        spotlight.Enabled = false;
        Attacker.MoveAndChangeState(midCheckpoint.Position, allowSprint: false);
        Attacker.Controller.SetMaxSpeed(AttackerSpeedFraction);
    }

    void MoveBallToNextAttacker()
    {
        PlaceBall((ballPlaceIndex + 1) % enemyPositions.Length);
        AudioManager.PlayClick();
    }

    void PlaceBall(int posIndex)
    {
        var spot = enemyPositions[posIndex];
        ballPlaceIndex = posIndex;
        ResetBall(spot.Position + spot.Forward * BallDistanceFromAttacker);
        spotlight.Transform.Position = Ball.Position.WithY(spotlight.Transform.Position.Y);
        spotlight.Enabled = true;
    }
}
