namespace Strikora.CareerLevels;

/// <summary>
/// A level in which the player must first do a trick or a sprint in a zone. A second zone is the finish or the area to
/// shoot from.
/// </summary>
public abstract class TrickLevel : ZoneCourse
{
    public const int ForbiddenZone = -1;
    public const int TaskZone = 1;
    public const int LastZone = 2;

    /// <summary>Whether the player is doing the trick or sprint that the zone asks for.</summary>
    protected abstract bool PerformsTask { get; }

    protected bool IsTaskDone => counter >= TaskZone;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        Camera.Setup(Core.CameraModeDefaultNoTilt);
        Controls.LockJoystick(false);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll)
        {
            return;
        }
        bool isPlayer = soccerPlayer == Player.Object;
        if (checkpoint.IntData == ForbiddenZone || (isPlayer && checkpoint.IntData > counter + 1))
        {
            Fail();
        }
        else if (isPlayer && checkpoints.Contains(checkpoint))
        {
            actualCheckpoint = checkpoint;
            Entered(checkpoint);
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && checkpoint == actualCheckpoint && soccerPlayer == Player.Object)
        {
            actualCheckpoint = null;
            Left(checkpoint);
        }
    }

    protected virtual void Entered(PratciseCheckpoint zone) { }

    protected virtual void Left(PratciseCheckpoint zone) { }

    protected virtual void TaskDone() { }

    protected override void UpdateAttempt()
    {
        if (actualCheckpoint is { IntData: TaskZone } zone && !IsTaskDone && PerformsTask)
        {
            Complete(zone);
            TaskDone();
        }
    }
}
