namespace Strikora.Match;

/// <summary>Tells a goal's keeper when the ball comes into his area and when it leaves.</summary>
public sealed class PenaltyArea : Component, ITriggerListener
{
    public required Branka branka;

    static bool IsPenalty => GameBase.Current is { IsPenalty: true };

    public void OnTriggerEnter(Collider own, Collider other)
    {
        if (IsBall(other))
        {
            branka.OnPenaltyAreaEnter(other.Object);
        }
    }

    public void OnTriggerExit(Collider own, Collider other)
    {
        if (IsBall(other))
        {
            branka.OnPenaltyAreaExit(other.Object);
        }
    }

    /// <summary>The ball itself, not the sphere around it through which players reach for it.</summary>
    static bool IsBall(Collider other) => !IsPenalty && !other.IsTrigger && other.Object.Layer == Layers.Ball;
}
