namespace Strikora.Practice;

/// <summary>A level in which one figure dribbles from a start through zones that must be completed in order.</summary>
public abstract class ZoneCourse : PratciseWithEmotions
{
    public required Transform playerPos;

    /// <summary>Zones in the order in which they must be completed, with codes from 1.</summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>The zone that the player is in, or null.</summary>
    protected PratciseCheckpoint? actualCheckpoint;

    /// <summary>Number of zones completed in this attempt.</summary>
    protected int counter;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        ShowCourse([Player, .. checkpoints]);
    }

    public sealed override void Restart(bool first)
    {
        if (TryPostponeRestart(first))
        {
            return;
        }
        base.Restart(first);
        actualCheckpoint = null;
        counter = 0;
        RestartPlayerPosition(playerPos);
        foreach (var zone in checkpoints)
        {
            zone.WhiteColors();
        }
        ResetAttempt(first);
    }

    /// <summary>Called at every restart, after figure, ball and zones have been reset.</summary>
    protected virtual void ResetAttempt(bool first) { }

    protected void Complete(PratciseCheckpoint zone)
    {
        counter = zone.IntData;
        zone.GreenColors();
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        foreach (var zone in checkpoints[counter..])
        {
            zone.ShowResult(success);
        }
    }
}
