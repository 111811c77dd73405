namespace Strikora.Progression;

/// <summary>A level in which the player can earn up to three stars.</summary>
public class BaseChallengeDefinition : BaseCareerDefinition
{
    public const int Rank0BaseReward = 80;
    public const int Rank1BaseReward = 160;
    public const int Rank2BaseReward = 240;
    public const int FailBaseReward = 10;

    public LevelChallengeType Type { get; init; }

    [EnumFlag]
    public LevelChallengeTypeFlag TypeFlag { get; init; }
    public int NumObjectives { get; init; }
    public int NumAttempts { get; init; }

    /// <summary>The results required for each star, the easiest first.</summary>
    public LevelChallengeRank[] Ranks { get; init; } = [];

    public int NumRanks => Ranks.Length;

    public LevelChallengeRank? GetRank(int index) => index >= 0 && index < Ranks.Length ? Ranks[index] : null;

    public bool HasType(LevelChallengeTypeFlag t) => (TypeFlag & t) == t;

    /// <summary>
    /// Whether the level counts goals. Some levels with the Goals flag have no goal to score in, and count other
    /// successes.
    /// </summary>
    public bool CountsGoals =>
        HasType(LevelChallengeTypeFlag.Goals)
        && Database.Pratcises.GetPratciseById(PratciseId) is not { HasNoGoal: true };

    /// <summary>Key of the label for what the level counts: goals or other successes.</summary>
    public string SuccessesTextKey => CountsGoals ? "challenge_result_goals" : "pratcise_objectives";

    public static int GetBaseReward(int rank) =>
        rank switch
        {
            0 => Rank0BaseReward,
            1 => Rank1BaseReward,
            2 => Rank2BaseReward,
            _ => 0,
        };

    public static int GetBaseFailReward() => FailBaseReward;

    public static int GetRankScore(BaseChallengeDefinition level, int rank) =>
        level.Ranks[rank].Reward is > 0 and var own ? own : GetBaseReward(rank);

    /// <summary>Returns the number of stars for which the level gives exactly this score, or 0 if there is none.</summary>
    public static int GetRankByScore(BaseChallengeDefinition level, int score)
    {
        // A lost attempt has a score of 0. It must not match a 0 in the data, which stands for the default reward.
        for (int i = 0; i < level.NumRanks && score > 0; i++)
        {
            if (score == level.Ranks[i].Reward || score == GetBaseReward(i))
            {
                return i + 1;
            }
        }
        return 0;
    }
}
