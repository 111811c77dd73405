namespace Strikora.Match;

/// <summary>The controller that owns a movement component.</summary>
public interface IMovementParent
{
    /// <summary>Factor by which the speed of the movement is multiplied.</summary>
    float SpeedMod { get; }
}
