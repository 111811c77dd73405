namespace Strikora.Match;

/// <summary>
/// Dimensions of the pitch, the goals, the ball and the players, in units. Scenes, colliders and animation clips use
/// these values.
/// </summary>
public static class PitchDimensions
{
    // Goal lines at x = ±100, touch lines at z = ±50.
    public const float HalfLength = 100;
    public const float HalfWidth = 50;

    // Height of a footballer, and size of a metre of his model, both in units.
    public const float FigureHeight = 5.4f;
    public const float UnitsPerMetre = 2.93f;

    /// <summary>Speed in units per second of a player who runs without the ball.</summary>
    public const float RunningSpeed = 11;

    public const float GoalWidth = 22;
    public const float GoalHeight = 7.5f;
    public const float GoalHalfThickness = .5f;

    // Radius of the ball's collider, and the slightly larger one with which the ball is drawn.
    public const float BallRadius = .25f;
    public const float VisibleBallRadius = .34f;

    public const float BallMass = 3;
    public const float BallDrag = .5f;
    public const float BallAngularDrag = 3;

    public const int AIGridColumns = 43;
    public const int AIGridRows = 25;

    /// <summary>Where a scorer celebrates in front of the goal on the right.</summary>
    public static readonly Vector3 CelebrationSpot = new(70, 0, -34);

    /// <summary>
    /// Yaw in degrees of a scorer who celebrates in front of the goal on the left: towards the near stand, and a little
    /// towards the goal.
    /// </summary>
    public const float CelebrationYaw = -135;
}
