using Strikora.Menu;

namespace Strikora.CareerLevels;

/// <summary>A lane to a finish, with opponents who carry red zones. Entering any zone but the finish fails.</summary>
public abstract class GuardedLane : PratciseWithEmotions
{
    public const int FinishZone = 1;
    public const int RedZone = 2;

    /// <summary>Opponents start at multiples of this across the lane, up to five to each side.</summary>
    protected const float LaneStep = 2.5f;
    protected const int LaneSteps = 5;

    public required Transform startPosition;
    public required PratciseCheckpoint finishCheckpoint;

    /// <summary>They show the way for as long as the description is up.</summary>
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
            arrow.SetAlphaLerp(PratciseCheckpoint.FullOutline, instant: true);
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
            Report(success: checkpoint.IntData == FinishZone);
        }
    }

    protected override void AttemptEnded(bool success)
    {
        StopPlayers(_player);
        if (success)
        {
            finishCheckpoint.GreenColors();
        }
    }
}
