namespace Strikora.CareerLevels;

/// <summary>
/// A level in which the player must do a trick or a sprint in a zone before shooting. Losing the ball earlier fails the
/// attempt.
/// </summary>
public abstract class TrickShot : TrickLevel
{
    /// <summary>Green zone that marks the goal as the target. It doesn't affect the result.</summary>
    public required PratciseCheckpoint goalCheckpoint;

    protected abstract bool MayShoot { get; }

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.Shoot | LevelButtons.Special | LevelButtons.NoOpponents);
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
