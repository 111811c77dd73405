namespace Strikora.Match;

/// <summary>What moves a ball.</summary>
public abstract class BallMovement : BaseMovement;
