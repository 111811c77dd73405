namespace Strikora.CareerLevels;

/// <summary>
/// One pass between two team-mates who stay in their zones. After a success, the receiver makes the next pass.
/// </summary>
public abstract class PassExchange : PratciseWithEmotions
{
    /// <summary>The zones of the two players. Each player starts in the centre of one zone.</summary>
    public required PratciseCheckpoint[] playersPos;

    /// <summary>Whether the ball has been passed in this attempt.</summary>
    protected bool ballFree;
    bool firstPlayerBall = true;

    protected int PasserIndex => firstPlayerBall ? 0 : 1;
    protected SoccerPlayer Passer => _player[PasserIndex];
    protected SoccerPlayer Receiver => _player[1 - PasserIndex];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        AddPlayer();
        OfferButtons(LevelButtons.Pass | LevelButtons.NoOpponents);
        FreezeCamera(Transform.Position);
        KeepInView(playersPos);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        firstPlayerBall |= first;
        ballFree = false;
        for (int i = 0; i < playersPos.Length; i++)
        {
            var spot = playersPos[i].Position;
            PlaceFigure(_player[i], spot, Maths.YawOf(playersPos[1 - i].Position - spot));
            playersPos[i].GreenColors();
        }
        GiveBallTo(Passer);
        GiveControlOf(Passer);
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        int index = Array.IndexOf(playersPos, checkpoint);
        if (!blockAll && index >= 0 && soccerPlayer == _player[index].Object)
        {
            Fail();
            checkpoint.RedColors();
        }
    }

    protected override void UpdateAttempt() => ballFree |= Ball.IsMoving && !Ball.HasOwner;

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        firstPlayerBall ^= success;
    }
}
