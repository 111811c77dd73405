namespace Strikora.Minigames;

/// <summary>A shooting gallery with balls on stands. Far and high balls are worth more.</summary>
public sealed class ShootingRangeCareer : GalleryGame
{
    /// <summary>Position of each ball on its stand.</summary>
    public required Transform[] targetPositions;

    /// <summary>Other objects that can be knocked over. They are set up again only for a new run.</summary>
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

    public override void Next() => station.HandleKick(openPlay: true);

    protected override void SetUpTarget(Target target, int index) =>
        target.SetDefaultPos(targetPositions[index].Position, Vector3.Zero, blockMark: true);
}
