namespace Strikora.CareerLevels;

/// <summary>
/// A level in which the player must do a task in a zone before shooting at the goal. Losing the ball before that fails
/// the attempt.
/// </summary>
public abstract class TrickShot : TrickLevel
{
    /// <summary>Zone that shows where the ball has to go. It doesn't decide the attempt.</summary>
    public required PratciseCheckpoint goalCheckpoint;

    protected abstract bool MayShoot { get; }

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        UseButtons(LevelButtons.Shoot | LevelButtons.Special | LevelButtons.NoOpponents);
        ShowCourse([Player, .. checkpoints, goalCheckpoint]);
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal && MayShoot);

    protected override void ResetAttempt(bool first) => goalCheckpoint.ShowAsTarget();

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (BallCannotScore || (!Ball.HasOwner && !MayShoot))
        {
            Fail();
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        goalCheckpoint.ShowShotResult(success);
    }
}
