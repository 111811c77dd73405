namespace Strikora.Stage;

/// <summary>The stars that bots of each skill have earned at one node, and whether a better skill earns more.</summary>
sealed class StarSpread
{
    /// <summary>Smallest and largest fraction of its runs in which the good bot should earn three stars.</summary>
    const double LeastPerfect = .3;
    const double MostPerfect = .75;

    readonly Dictionary<Skill, int[]> stars = [];

    public bool IsComplete => Skill.All.All(stars.ContainsKey);

    public void Add(Skill skill, IEnumerable<LevelRun> runs) => stars[skill] = [.. runs.Select(run => run.Stars)];

    /// <summary>Describes each case in which the stars don't match the skill.</summary>
    public IEnumerable<string> Flaws()
    {
        if (!IsCommonest(Skill.Beginner, 1))
        {
            yield return "one star is not the most frequent result of the beginner bot";
        }
        if (!IsCommonest(Skill.Fair, 2))
        {
            yield return "two stars are not the most frequent result of the fair bot";
        }
        double perfect = RunsWith(Skill.Good, 3) / (double)stars[Skill.Good].Length;
        if (perfect is < LeastPerfect or > MostPerfect)
        {
            yield return $"the good bot earns three stars in {100 * perfect:0} % of its runs";
        }
        if (stars[Skill.Idle].Any(earned => earned > 0))
        {
            yield return "the idle bot earns stars, although it does nothing";
        }
    }

    bool IsCommonest(Skill skill, int earned) =>
        stars[skill].All(other => other == earned || RunsWith(skill, other) < RunsWith(skill, earned));

    int RunsWith(Skill skill, int earned) => stars[skill].Count(other => other == earned);
}
