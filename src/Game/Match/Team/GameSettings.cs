namespace Strikora.Match;

/// <summary>What players may do in a match, and how quickly and how well the computer's players act.</summary>
public sealed class GameSettings : Component
{
    public bool AllowShooting { get; set; } = true;

    /// <summary>
    /// Standard deviation of a computer player's calm shots, in degrees of direction and in power (0 to 1).
    /// </summary>
    public float AimErrorDegrees { get; set; }
    public float ShotPowerError { get; set; }

    /// <summary>Value of <see cref="AimErrorDegrees"/> for the weakest team against the strongest.</summary>
    public float WeakestTeamAimErrorDegrees { get; set; }

    /// <summary>
    /// Distance in units from the goal beyond which a computer player controls a pass before he shoots, unless an
    /// opponent is near.
    /// </summary>
    public float MaxFirstTimeShotDistance { get; set; } = float.PositiveInfinity;

    /// <summary>
    /// Distance in units from which a computer player shoots at a goal without a goalkeeper. 0 in matches with
    /// goalkeepers.
    /// </summary>
    public float EmptyGoalShotDistance { get; set; }

    public bool AllowShortPass { get; set; } = true;

    /// <summary>
    /// Whether the range of short passes is limited. Ranges are counted in regions of the AI's grid, both along the pitch
    /// and across it.
    /// </summary>
    public bool UseShortPassMaxRange { get; set; } = true;
    public int ShortPassMinRange { get; set; } = 1;
    public int ShortPassMaxRange { get; set; } = 12;

    public bool AllowDirectPass { get; set; } = true;

    /// <summary>Seconds a player needs to bring the ball under control before he can pass it on.</summary>
    public float SecondsToControlBall { get; set; }

    /// <summary>
    /// Max seconds for which a computer player whom nobody disturbs runs with the ball and looks up before he passes.
    /// </summary>
    public float MaxSecondsBeforePass { get; set; }

    /// <summary>
    /// Seconds in which computer opponents only close in on a player who has just got the ball, and don't tackle him
    /// yet.
    /// </summary>
    public float SecondsWithoutTackle { get; set; }

    public bool AllowMovement { get; set; } = true;

    /// <summary>Whether players may tackle, and whether they may take the ball from its owner by touching it.</summary>
    public bool AllowTackle { get; set; } = true;

    /// <summary>
    /// Max seconds for which a computer player has the ball within reach before he tackles. With 0, he tackles only at
    /// random, and opponents who keep turning with the ball get past him.
    /// </summary>
    public float MaxSecondsBeforeTackle { get; set; }

    /// <summary>
    /// Fraction (0 to 1) of slides over which a computer player skips with the ball, in a match between equals.
    /// </summary>
    public float SlideSkipProbability { get; set; }

    /// <summary>
    /// Max speed in units per second of a ball that a goalkeeper holds. He pushes faster balls away, so that there are
    /// corners and rebounds.
    /// </summary>
    public float MaxBallSpeedToHold { get; set; } = float.PositiveInfinity;

    public bool AllowSprint { get; set; } = true;
}
