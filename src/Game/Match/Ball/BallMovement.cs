namespace Strikora.Match;

/// <summary>The base of the components that move a ball.</summary>
public abstract class BallMovement : BaseMovement;
