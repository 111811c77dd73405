namespace Strikora.CareerLevels;

/// <summary>
/// The user must shoot through the green part of the goal, which is about a half at first and a third later.
/// </summary>
public sealed class ShootingCareer2 : AimedShot
{
    const float FirstPowerCap = .9f;

    static readonly float[] facedZ = [0, -5, 5];

    /// <summary>Zones that divide the goal for the first objective. The first zone is the target.</summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>
    /// Zones that divide the goal for the later objectives. The second zone is the target, and then the third.
    /// </summary>
    public required PratciseCheckpoint[] checkpoints2;

    public PratciseCheckpoint Target { get; private set; } = null!;

    protected override float FacedZ => facedZ[Objective];

    public override void Restart(bool first)
    {
        base.Restart(first);
        bool isFirst = Objective == 0;
        Controls.SetShootMaxPower(isFirst ? FirstPowerCap : 1);
        SetCheckpoints(active: isFirst ? checkpoints : checkpoints2, inactive: isFirst ? checkpoints2 : checkpoints);
    }

    protected override void AttemptEnded(bool success) => Target.BurstOrRedden(success);

    void SetCheckpoints(PratciseCheckpoint[] active, PratciseCheckpoint[] inactive)
    {
        Target = active[Objective];
        foreach (var zone in active)
        {
            bool isTarget = zone == Target;
            zone.StopParticles();
            zone.ShowResult(isTarget);
            zone.IntData = isTarget ? TargetZone : MissZone;
            zone.SpritesActive(outlineActive: isTarget, fillActive: true);
            zone.Object.SetActive(true);
        }
        foreach (var zone in inactive)
        {
            zone.Object.SetActive(false);
        }
    }
}
