namespace Strikora.Control;

/// <summary>The controller that owns a movement component.</summary>
public interface IMovementParent
{
    /// <summary>Factor of the mover's speed.</summary>
    float SpeedMod { get; }
}
