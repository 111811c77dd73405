namespace Strikora.Practice;

/// <summary>The user must win the ball from a runner before the runner has carried it into the zone.</summary>
public sealed class TacklePratcise : PratciseWithEmotions
{
    const float MaxLooseBallSeconds = 4;
    const float MaxRunnerStartZ = 40;

    public required Transform playerPos;

    /// <summary>Starting position of the runner. Its z coordinate is chosen at random for each attempt.</summary>
    public required Transform runnerPos;
    public required PratciseCheckpoint targetZone;

    /// <summary>Whether the runner has lost the ball in this attempt, which starts the timer.</summary>
    bool hasTimer;
    float failTimer;

    SoccerPlayer Runner => _enemyPlayer[0];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        AddOpponent();
        OfferButtons(LevelButtons.Shoot | LevelButtons.Defending);
        ShowCourse(Player, Runner, targetZone);
        KeepInView(Player, Runner);
        Camera.Setup(Core.CameraModeDefaultNoTiltNoFocus);
        _pratcise.PlayerSelector.Show(true);
    }

    public override void Restart(bool first)
    {
        hasTimer = false;
        failTimer = 0;
        targetZone.GreenColors();
        PlaceFigure(Player, playerPos);
        PlaceFigure(
            Runner,
            runnerPos.Position with
            {
                Z = GameRandom.Range(-MaxRunnerStartZ, MaxRunnerStartZ),
            },
            runnerPos.Angles.Y
        );
        GiveBallTo(Runner);
        Camera.SetTarget(Runner.Transform);
        base.Restart(first);
    }

    public override void Play()
    {
        base.Play();
        GlideCameraTo(Player);
        Runner.MoveAndChangeState(targetZone.Position, allowSprint: false);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (soccerPlayer == Runner.Object && Runner.HasBall)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (Player.HasBall)
        {
            Success();
        }
        else if (!hasTimer && !Runner.HasBall)
        {
            hasTimer = true;
            Runner.StopMovement(force: false);
        }
        else if (hasTimer && !Ball.HasOwner && HasBallLanded)
        {
            failTimer += Time.Delta;
            if (failTimer >= MaxLooseBallSeconds)
            {
                Fail();
            }
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        StopPlayers(_enemyPlayer);
        targetZone.ShowResult(success);
    }
}
