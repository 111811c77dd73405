namespace Strikora.CareerLevels;

/// <summary>
/// The user must shoot through the green part of the goal, which is about a half at first and a third later.
/// </summary>
public sealed class ShootingCareer2 : AimedShot
{
    const float FirstMaxPower = .9f;

    static readonly float[] aimZByObjective = [0, -5, 5];

    /// <summary>Zones that divide the goal for the first objective. The first zone is the target.</summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>
    /// Zones that divide the goal for the later objectives. The second zone is the target, and then the third.
    /// </summary>
    public required PratciseCheckpoint[] checkpoints2;

    public PratciseCheckpoint Target { get; private set; } = null!;

    protected override float InitialAimZ => aimZByObjective[ObjectiveIndex];

    public override void Restart(bool first)
    {
        base.Restart(first);
        bool isFirst = ObjectiveIndex == 0;
        Controls.SetShootMaxPower(isFirst ? FirstMaxPower : 1);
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
