namespace Strikora.Match;

public abstract class BallMovement : BaseMovement;
