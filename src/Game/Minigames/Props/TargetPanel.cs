namespace Strikora.Minigames;

/// <summary>
/// The visible panel of a target zone. It is lit while the zone is green and hasn't been hit, and grows for a moment
/// when that changes.
/// </summary>
public sealed class TargetPanel : Component
{
    const float GrowthSeconds = .35f;
    const float MaxGrowthFraction = .25f;

    public required PratciseCheckpoint zone;
    public required PropRenderer look;

    bool isLit;
    float growthSecondsLeft;

    protected override void OnLateUpdate()
    {
        bool shouldBeLit = zone.Object.IsActive && zone.Colour == PratciseCheckpoint.green && zone.look.ShowsFill;
        if (shouldBeLit != isLit)
        {
            isLit = shouldBeLit;
            look.Model = isLit ? "target_lit" : "target";
            growthSecondsLeft = GrowthSeconds;
        }
        if (growthSecondsLeft > 0)
        {
            growthSecondsLeft = MathF.Max(0, growthSecondsLeft - Time.Delta);
            Transform.LocalScale = new(1 + MaxGrowthFraction * Maths.Sin(MathF.PI * growthSecondsLeft / GrowthSeconds));
        }
    }
}
