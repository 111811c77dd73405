namespace Strikora.Stage;

/// <summary>The stars that bots of each skill have earned in one level, to check that better bots earn more.</summary>
sealed class StarDistribution
{
    /// <summary>Smallest fraction of its runs in which the good bot should earn three stars.</summary>
    const double MinThreeStarFraction = .3;
    const double MaxThreeStarFraction = .75;

    readonly Dictionary<Skill, int[]> stars = [];

    public bool HasAllSkills => Skill.All.All(stars.ContainsKey);

    public void Add(Skill skill, IEnumerable<LevelRun> runs) => stars[skill] = [.. runs.Select(run => run.Stars)];

    /// <summary>Describes each case in which the stars don't match the skill.</summary>
    public IEnumerable<string> FindFlaws()
    {
        if (!IsMostFrequentResult(Skill.Beginner, 1))
        {
            yield return "one star is not the most frequent result of the beginner bot";
        }
        if (!IsMostFrequentResult(Skill.Fair, 2))
        {
            yield return "two stars are not the most frequent result of the fair bot";
        }
        double perfect = CountRuns(Skill.Good, 3) / (double)stars[Skill.Good].Length;
        if (perfect is < MinThreeStarFraction or > MaxThreeStarFraction)
        {
            yield return $"the good bot earns three stars in {100 * perfect:0} % of its runs";
        }
        if (stars[Skill.Idle].Any(earned => earned > 0))
        {
            yield return "the idle bot earns stars, although it does nothing";
        }
    }

    bool IsMostFrequentResult(Skill skill, int starCount) =>
        stars[skill].All(other => other == starCount || CountRuns(skill, other) < CountRuns(skill, starCount));

    int CountRuns(Skill skill, int starCount) => stars[skill].Count(other => other == starCount);
}
