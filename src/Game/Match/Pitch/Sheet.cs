namespace Strikora.Match;

/// <summary>The measures of the world, in units. Scenes, colliders and clips derive theirs from here.</summary>
public static class Sheet
{
    // Goal lines at x = ±100, touch lines at z = ±50.
    public const float HalfLength = 100;
    public const float HalfWidth = 50;

    // A footballer is 5.4 units tall; one metre of his model has this many.
    public const float FigureHeight = 5.4f;
    public const float UnitsPerMetre = 2.93f;

    /// <summary>Units a second of a man who runs without the ball.</summary>
    public const float RunningPace = 11;

    public const float GoalWidth = 22;
    public const float GoalHeight = 7.5f;
    public const float GoalHalfThickness = .5f;

    // Rests at this height; drawn a little larger.
    public const float BallRadius = .25f;
    public const float BallDrawnRadius = .34f;

    public const float BallMass = 3;
    public const float BallDrag = .5f;
    public const float BallAngularDrag = 3;

    public const int GridColumns = 43;
    public const int GridRows = 25;

    /// <summary>Where a scorer celebrates, before the goal on the right.</summary>
    public static readonly Vector3 CelebrationSpot = new(70, 0, -34);

    /// <summary>Which way he then faces, before the goal on the left: to the near stand, and a little to the goal.</summary>
    public const float CelebrationYaw = -135;
}
