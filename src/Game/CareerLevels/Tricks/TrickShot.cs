namespace Strikora.CareerLevels;

/// <summary>A task in a zone that earns a shot at goal. Letting the ball go any earlier fails.</summary>
public abstract class TrickShot : TrickLevel
{
    /// <summary>Only shows where the ball has to go.</summary>
    public required PratciseCheckpoint goalCheckpoint;

    protected abstract bool MayShoot { get; }

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        UseButtons(LevelButtons.Shoot | LevelButtons.Special | LevelButtons.Unopposed);
        ShowCourse([Player, .. checkpoints, goalCheckpoint]);
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal && MayShoot);

    protected override void ResetAttempt(bool first) => goalCheckpoint.Light();

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (BallCannotScore || (!Ball.HasOwner && !MayShoot))
        {
            Fail();
        }
    }

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        goalCheckpoint.BurstOrRedden(success);
    }
}
