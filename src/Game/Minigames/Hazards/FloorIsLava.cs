using Strikora.Foundation.Look;

namespace Strikora.Minigames;

/// <summary>
/// A level in which the player dribbles along a path of tiles. Only the next two tiles are visible, and one tile after
/// another turns to lava behind the player.
/// </summary>
public sealed class FloorIsLava : PratciseWithEmotions
{
    public const int LavaTileCode = -1;

    const float SecondsUntilFirstLavaTile = 5;
    const float SecondsBetweenLavaTiles = 1.1f;

    static readonly Colour paleRed = PratciseCheckpoint.red.Lerp(Colour.White, .75f);

    public required PratciseCheckpoint[] allCheckpoints;

    /// <summary>The possible paths, each from the first tile to the last. One of them is chosen at random.</summary>
    public required PratciseCheckpoint[][] possiblePaths;
    public required Effects arrow;
    public required LavaTimer lavaTimer;

    PratciseCheckpoint[] checkpoints = [];
    PratciseCheckpoint actualCheckpoint = null!;
    int _expectedCheckpointNum;

    /// <summary>Index of the next tile that turns to lava.</summary>
    int checkpointPosition;
    float timer;
    float timerMax;

    public PratciseCheckpoint NextTile => checkpoints[_expectedCheckpointNum];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        checkpoints = possiblePaths[GameRandom.Range(0, possiblePaths.Length)];
        arrow.Transform.SetPositionAndRotation(checkpoints[1].Position, Maths.Yaw(StartYaw));
        AddPlayer();
        OfferButtons(LevelButtons.None);
        Controls.LockJoystick(false);
        Camera.Setup(Core.CameraModeDefaultNoTilt);
        Camera.SetTarget(Player.Transform);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            arrow.SetAlphaLerp(1, instant: true);
        }
        PlaceFigure(Player, checkpoints[0].Position, StartYaw);
        GiveBallTo(Player);
        foreach (var tile in allCheckpoints)
        {
            tile.RedColors();
            tile.IntData = LavaTileCode;
        }
        for (int i = 0; i < checkpoints.Length; i++)
        {
            checkpoints[i].IntData = i;
        }
        actualCheckpoint = checkpoints[0];
        actualCheckpoint.GreenColors();
        checkpoints[1].WhiteColors();
        checkpoints[2].SetColors(paleRed);
        _expectedCheckpointNum = 1;
        checkpointPosition = 0;
        StartTimer(SecondsUntilFirstLavaTile);
    }

    public override void Play()
    {
        base.Play();
        arrow.AlphaLerp(arrow.GetImageAlpha, 0);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || checkpoint == actualCheckpoint)
        {
            return;
        }
        if (checkpoint.IntData == LavaTileCode)
        {
            Fail();
            return;
        }
        actualCheckpoint = checkpoint;
        if (checkpoint == NextTile)
        {
            ReachNextTile();
        }
    }

    protected override void UpdateAttempt()
    {
        if (actualCheckpoint.IntData == LavaTileCode)
        {
            Fail();
        }
        else if (checkpointPosition < checkpoints.Length)
        {
            CheckpointsEnd();
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        Player.StopAll(force: true);
        lavaTimer.Hide();
        if (!success)
        {
            Array.ForEach(checkpoints, tile => tile.RedColors());
        }
    }

    float StartYaw => Maths.YawOf(checkpoints[1].Position - checkpoints[0].Position);

    void ReachNextTile()
    {
        NextTile.GreenColors();
        if (NextTile == checkpoints[^1])
        {
            Success();
            return;
        }
        _expectedCheckpointNum++;
        NextTile.ColorLerp(Colour.White);
        checkpoints.ElementAtOrDefault(_expectedCheckpointNum + 1)?.ColorLerp(paleRed);
    }

    void CheckpointsEnd()
    {
        timer -= Time.Delta;
        if (timer > 0)
        {
            lavaTimer.Show(checkpoints[checkpointPosition].Position, timer / timerMax);
            return;
        }
        var tile = checkpoints[checkpointPosition++];
        tile.ColorLerp(PratciseCheckpoint.red);
        tile.IntData = LavaTileCode;
        lavaTimer.Erupt(tile.Position);
        if (checkpointPosition < checkpoints.Length)
        {
            StartTimer(SecondsBetweenLavaTiles);
        }
        else
        {
            lavaTimer.Hide();
        }
    }

    void StartTimer(float seconds)
    {
        timer = seconds;
        timerMax = seconds;
        lavaTimer.Show(checkpoints[checkpointPosition].Position, 1);
    }
}
