namespace Strikora.Match;

/// <summary>Tells the goalkeeper when the ball enters his penalty area and when it leaves.</summary>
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

    /// <summary>
    /// Whether this is the ball's own collider, and not the wider trigger through which players reach for the ball.
    /// </summary>
    static bool IsBall(Collider other) => !IsPenalty && !other.IsTrigger && other.Object.Layer == Layers.Ball;
}
