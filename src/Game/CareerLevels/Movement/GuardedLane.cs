using Strikora.Foundation.Look;

namespace Strikora.CareerLevels;

/// <summary>A lane in which the player must reach the finish without entering the red zones around the opponents.</summary>
public abstract class GuardedLane : PratciseWithEmotions
{
    public const int FinishZoneCode = 1;
    public const int RedZoneCode = 2;

    /// <summary>Distance in units between neighbouring starting positions of opponents across the lane.</summary>
    protected const float OpponentStartSpacing = 2.5f;
    protected const int OpponentStartPositionsPerSide = 5;

    public required Transform startPosition;
    public required PratciseCheckpoint finishCheckpoint;

    /// <summary>Arrows that show the way while the description is displayed.</summary>
    public required Effects[] arrows;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        Camera.Setup(Core.CameraModeDefaultNoTiltWithOffset);
        Controls.LockJoystick(false);
        _pratcise.PlayerSelector.Show(false);
        ShowCourse(Player, finishCheckpoint);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        RestartPlayerPosition(startPosition);
        finishCheckpoint.WhiteColors();
        foreach (var arrow in first ? arrows : [])
        {
            arrow.SetAlphaLerp(PratciseCheckpoint.FullOutlineAlpha, instant: true);
        }
    }

    public override void Play()
    {
        base.Play();
        foreach (var arrow in arrows)
        {
            arrow.AlphaLerp(arrow.GetImageAlpha, 0);
        }
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (soccerPlayer == Player.Object)
        {
            Report(success: checkpoint.IntData == FinishZoneCode);
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        if (success)
        {
            finishCheckpoint.GreenColors();
        }
    }
}
