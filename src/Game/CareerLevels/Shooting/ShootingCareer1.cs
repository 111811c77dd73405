using Strikora.Foundation.Look;

namespace Strikora.CareerLevels;

/// <summary>
/// The user must score within three seconds of the shot. The maximum shot power decreases with each objective.
/// </summary>
public sealed class ShootingCareer1 : AimedShot
{
    const float MaxShotSeconds = 3;
    const float ArrowAlpha = .3f;

    static readonly float[] maxShotPowerByObjective = [.9f, .8f, .7f];

    /// <summary>
    /// For each objective, the z coordinate that the player faces at first. It lies beside the goal, on alternating sides,
    /// so that each shot has to be aimed.
    /// </summary>
    static readonly float[] initialAimZByObjective = [20, -20, 20];

    /// <summary>Green zone that marks the goal as the target. It doesn't affect the result.</summary>
    public required PratciseCheckpoint pc;
    public required Effects arrow;

    float failTimer;

    protected override float InitialAimZ => initialAimZByObjective[ObjectiveIndex];

    public override void Restart(bool first)
    {
        base.Restart(first);
        failTimer = MaxShotSeconds;
        Controls.SetShootMaxPower(maxShotPowerByObjective[ObjectiveIndex]);
        pc.ShowAsTarget();
        if (first)
        {
            arrow.SetAlphaLerp(ArrowAlpha, instant: true);
        }
    }

    public override void Play()
    {
        base.Play();
        arrow.AlphaLerp(ArrowAlpha, 0);
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal);

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (!Ball.HasOwner)
        {
            failTimer -= Time.Delta;
        }
        if (failTimer <= 0)
        {
            Fail();
        }
    }

    protected override void OnAttemptEnded(bool success) => pc.ShowShotResult(success);
}
