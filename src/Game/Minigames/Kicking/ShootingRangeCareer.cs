namespace Strikora.Minigames;

/// <summary>The shooting gallery: balls on stands, the far and high ones worth more.</summary>
public sealed class ShootingRangeCareer : GalleryGame
{
    /// <summary>The seat of each ball.</summary>
    public required Transform[] targetPositions;

    /// <summary>What else can be knocked over. It is put up again only for a new run.</summary>
    public required Target[] staticTargets;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        Array.ForEach(staticTargets, target => target.SetDefaultPos());
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            Array.ForEach(staticTargets, target => target.ResetPosition());
        }
    }

    public override void Next() => station.Kicked(openPlay: true);

    protected override void Stand(Target target, int index) =>
        target.SetDefaultPos(targetPositions[index].Position, Vector3.Zero, blockMark: true);
}
