namespace Strikora.Control;

/// <summary>
/// How much better a side is than its opponent, by the ratings in the line-ups: its attack than their defence, and so on. 0
/// is as good, 1 as much better as teams get, -1 as much worse.
/// </summary>
public readonly record struct TeamEdge(float Attack, float Midfield, float Defence)
{
    /// <summary>The ratings of the best and the weakest teams are about so far apart.</summary>
    const float Widest = 22;

    /// <summary>The part of its errors and its hesitation that a side loses to the weakest opponent, and has extra against the strongest.</summary>
    const float Share = .4f;

    /// <summary>The part of its pace that the weakest side lacks against the strongest, so that a beginner can keep up with it.</summary>
    const float Slower = .2f;

    public static TeamEdge Between(TeamAttributes own, TeamAttributes theirs) =>
        new(
            Compare(own.Attack, theirs.Defense),
            Compare(own.Midfield, theirs.Midfield),
            Compare(own.Defense, theirs.Attack)
        );

    /// <summary>Errors in degrees and hesitation in seconds are multiplied by this.</summary>
    public static float Slack(float edge) => 1 - Share * edge;

    /// <summary>The part of full speed at which the men of the weaker side run.</summary>
    public static float Pace(float edge) => 1 + Slower * MathF.Min(0, edge);

    static float Compare(int own, int theirs) => Math.Clamp((own - theirs) / Widest, -1, 1);
}
