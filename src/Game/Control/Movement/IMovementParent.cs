namespace Strikora.Control;

/// <summary>Whoever a mover moves.</summary>
public interface IMovementParent
{
    /// <summary>Factor of the mover's speed.</summary>
    float SpeedMod { get; }
}
