namespace Strikora.Match;

/// <summary>Whoever can hold the ball.</summary>
public abstract class BallOwner : FieldObject
{
    public PlayerGeneration generation = PlayerGeneration.First;
}
