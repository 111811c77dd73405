namespace Strikora.Practice;

/// <summary>A trick, a sprint and another trick, each in its own zone and nowhere else, and then to the finish.</summary>
public sealed class DribblingPratcise : PratciseWithEmotions
{
    public const int SprintZone = 2;

    public required Transform playerPos;

    /// <summary>In their order, with codes from 1. The last is the finish.</summary>
    public required PratciseCheckpoint[] checkpoints;

    PratciseCheckpoint? actualCheckpoint;

    /// <summary>The zones completed in this attempt.</summary>
    int counter;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        UseButtons(LevelButtons.Special);
        Camera.Setup(Core.CameraModeDefaultNoTiltWithOffset);
        ShowCourse([Player, .. checkpoints]);
    }

    public override void Restart(bool first)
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
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || soccerPlayer != Player.Object)
        {
            return;
        }
        actualCheckpoint = checkpoint;
        if (checkpoint.IntData != counter + 1)
        {
            Fail();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (actualCheckpoint == null || soccerPlayer != Player.Object)
        {
            return;
        }
        actualCheckpoint = null;
        if (counter < checkpoint.IntData)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        bool tricks = Player.Controller.IsSpecialMove;
        bool sprints = Player.Controller.IsSprinting;
        if (actualCheckpoint is not { } zone)
        {
            if (tricks || sprints)
            {
                Fail();
            }
        }
        else if (zone == checkpoints[^1])
        {
            Complete(zone);
            Success();
        }
        else if (zone.IntData == SprintZone ? tricks : sprints)
        {
            Fail();
        }
        else if (tricks || sprints)
        {
            Complete(zone);
        }
    }

    protected override void AttemptEnded(bool success)
    {
        StopFigures(_player);
        foreach (var zone in checkpoints.Skip(counter))
        {
            zone.RedColors();
        }
    }

    void Complete(PratciseCheckpoint zone)
    {
        counter = zone.IntData;
        zone.GreenColors();
    }
}
