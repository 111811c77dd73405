namespace Strikora.Control;

/// <summary>
/// How much better (up to 1) or worse (down to -1) a team is than its opponent. <c>Attack</c> compares its attack with the
/// opponent's defence.
/// </summary>
public readonly record struct TeamAdvantage(float Attack, float Midfield, float Defence)
{
    /// <summary>Difference between the ratings of the best and the weakest teams.</summary>
    const float MaxRatingDifference = 22;

    /// <summary>
    /// Max fraction by which a team's errors and hesitation shrink if it is the better team, and grow if it is the weaker
    /// one.
    /// </summary>
    const float MaxErrorChange = .4f;

    /// <summary>
    /// Fraction of its speed that the weakest team loses against the strongest, so that a beginner can keep up with it.
    /// </summary>
    const float MaxSpeedLossFraction = .2f;

    public static TeamAdvantage Between(TeamAttributes own, TeamAttributes theirs) =>
        new(
            Compare(own.Attack, theirs.Defense),
            Compare(own.Midfield, theirs.Midfield),
            Compare(own.Defense, theirs.Attack)
        );

    /// <summary>Returns the factor by which a team's errors and hesitation are multiplied.</summary>
    public static float ErrorFactor(float advantage) => 1 - MaxErrorChange * advantage;

    /// <summary>Returns the fraction of full speed at which a team's players run. Only the weaker team is slower.</summary>
    public static float SpeedFraction(float advantage) => 1 + MaxSpeedLossFraction * MathF.Min(0, advantage);

    static float Compare(int own, int theirs) => Math.Clamp((own - theirs) / MaxRatingDifference, -1, 1);
}
