namespace Strikora.Match;

/// <summary>The measures of the world, in units. Scenes, colliders and clips derive theirs from here.</summary>
public static class Sheet
{
    /// <summary>Goal lines at x = ±100, touch lines at z = ±50.</summary>
    public const float HalfLength = 100, HalfWidth = 50;

    /// <summary>A footballer is 5.4 units tall; one metre of his model has this many.</summary>
    public const float FigureHeight = 5.4f, UnitsPerMetre = 2.93f;

    /// <summary>Units a second of a man who runs without the ball.</summary>
    public const float RunningPace = 11;

    public const float GoalWidth = 22, GoalHeight = 7.5f, GoalHalfThickness = .5f;

    /// <summary>Rests at this height; drawn a little larger.</summary>
    public const float BallRadius = .25f, BallDrawnRadius = .34f;
    public const float BallMass = 3, BallDrag = .5f, BallAngularDrag = 3;

    public const int GridColumns = 43, GridRows = 25;
    public const float CellLength = 4.65f, CellWidth = 4;
}
