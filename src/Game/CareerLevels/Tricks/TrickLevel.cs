namespace Strikora.CareerLevels;

/// <summary>A level in which a trick or a sprint must be shown in a zone before anything else counts.</summary>
public abstract class TrickLevel : PratciseWithEmotions
{
    public const int ForbiddenZone = -1;
    public const int TaskZone = 1;
    public const int LastZone = 2;

    public required Transform playerPos;

    /// <summary>The zone of the task, and then the finish or the shooting zone, if there is one.</summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>The zone that he is in.</summary>
    protected PratciseCheckpoint? actualCheckpoint;

    /// <summary>The zones completed in this attempt.</summary>
    protected int counter;

    /// <summary>He does what the zone asks of him.</summary>
    protected abstract bool PerformsTask { get; }

    protected bool IsTaskDone => counter >= TaskZone;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        Camera.Setup(Core.CameraModeDefaultNoTilt);
        ShowCourse([Player, .. checkpoints]);
    }

    public sealed override void Restart(bool first)
    {
        if (RestartsLater(first))
        {
            return;
        }
        base.Restart(first);
        actualCheckpoint = null;
        counter = 0;
        PlaceFigure(Player, playerPos);
        GiveBallTo(Player);
        foreach (var zone in checkpoints)
        {
            zone.WhiteColors();
        }
        ResetAttempt(first);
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

    protected abstract void ResetAttempt(bool first);

    protected virtual void Entered(PratciseCheckpoint zone) { }

    protected virtual void Left(PratciseCheckpoint zone) { }

    protected virtual void TaskDone() { }

    protected override void UpdateAttempt()
    {
        if (actualCheckpoint is { IntData: TaskZone } zone && !IsTaskDone && PerformsTask)
        {
            counter++;
            zone.GreenColors();
            TaskDone();
        }
    }

    protected override void AttemptEnded(bool success)
    {
        StopFigures(_player);
        foreach (var zone in checkpoints[counter..])
        {
            zone.ShowResult(success);
        }
    }
}
