namespace Strikora.Stage;

/// <summary>The stars that each skill has earned at one node, and whether they follow skill.</summary>
sealed class StarSpread
{
    /// <summary>The share of his runs in which a good player should earn three stars.</summary>
    const double LeastPerfect = .3;
    const double MostPerfect = .75;

    readonly Dictionary<Skill, int[]> stars = [];

    public bool IsComplete => Skill.All.All(stars.ContainsKey);

    public void Add(Skill skill, IEnumerable<LevelRun> runs) => stars[skill] = [.. runs.Select(run => run.Stars)];

    /// <summary>Each way in which the stars do not follow skill.</summary>
    public IEnumerable<string> Flaws()
    {
        if (!IsCommonest(Skill.Beginner, 1))
        {
            yield return "one star is not the commonest result of beginner";
        }
        if (!IsCommonest(Skill.Fair, 2))
        {
            yield return "two stars are not the commonest result of fair";
        }
        double perfect = RunsWith(Skill.Good, 3) / (double)stars[Skill.Good].Length;
        if (perfect is < LeastPerfect or > MostPerfect)
        {
            yield return $"good earns three stars in {100 * perfect:0} % of his runs";
        }
        if (stars[Skill.Idle].Any(earned => earned > 0))
        {
            yield return "idle earns stars";
        }
    }

    bool IsCommonest(Skill skill, int earned) =>
        stars[skill].All(other => other == earned || RunsWith(skill, other) < RunsWith(skill, earned));

    int RunsWith(Skill skill, int earned) => stars[skill].Count(other => other == earned);
}
