namespace Strikora.CareerLevels;

/// <summary>
/// The user must shoot into the green part of the goal: about half of the goal for the first objective, a third for the
/// others.
/// </summary>
public sealed class ShootingCareer2 : AimedShot
{
    const float MaxShotPowerForFirstObjective = .9f;

    static readonly float[] initialAimZByObjective = [0, -5, 5];

    /// <summary>Zones that divide the goal for the first objective. The first zone is the target.</summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>
    /// Zones that divide the goal for the later objectives. Each objective's target is the zone with the same number.
    /// </summary>
    public required PratciseCheckpoint[] checkpoints2;

    public PratciseCheckpoint Target { get; private set; } = null!;

    protected override float InitialAimZ => initialAimZByObjective[ObjectiveIndex];

    public override void Restart(bool first)
    {
        base.Restart(first);
        bool isFirst = ObjectiveIndex == 0;
        Controls.SetShootMaxPower(isFirst ? MaxShotPowerForFirstObjective : 1);
        SetCheckpoints(active: isFirst ? checkpoints : checkpoints2, inactive: isFirst ? checkpoints2 : checkpoints);
    }

    protected override void OnAttemptEnded(bool success) => Target.ShowShotResult(success);

    void SetCheckpoints(PratciseCheckpoint[] active, PratciseCheckpoint[] inactive)
    {
        Target = active[ObjectiveIndex];
        foreach (var zone in active)
        {
            bool isTarget = zone == Target;
            zone.StopParticles();
            zone.ShowResult(isTarget);
            zone.IntData = isTarget ? TargetZoneCode : MissZoneCode;
            zone.SpritesActive(outlineActive: isTarget, fillActive: true);
            zone.Object.SetActive(true);
        }
        foreach (var zone in inactive)
        {
            zone.Object.SetActive(false);
        }
    }
}
