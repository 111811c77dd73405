using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Practice;

/// <summary>What each rank of a challenge asks for, with its coins or its stars.</summary>
public sealed class PratciseResultRequirements
{
    public required CareerModeInfoRank[] ranks;
    public required Element[] starsObj;

    public void SetRanks(BaseChallengeDefinition baseDef, bool doubleRewards)
    {
        bool paysCoins = baseDef is DailyChallengeDefinition;
        string format = Loc.Get(
            baseDef.Type switch
            {
                _ when baseDef.HasType(LevelChallengeTypeFlag.Goals) => "challenge_goals_desc",
                LevelChallengeType.Time => "challenge_time_desc",
                LevelChallengeType.Attempts => "challenge_attempt_desc",
                _ => "challenge_score_desc",
            }
        );
        for (int i = 0; i < Math.Min(ranks.Length, baseDef.NumRanks); i++)
        {
            ranks[i].Label.Text = format.Replace("{0}", Utils.WhiteBold(baseDef.Ranks[i].Threshold));
            ranks[i].Reward.Text = $"{BaseChallengeDefinition.GetRankScore(baseDef, i) * (doubleRewards ? 2 : 1)}";
            ranks[i].Reward.Shown = paysCoins;
            ranks[i].Icon.Shown = paysCoins;
            starsObj[i].Shown = !paysCoins;
        }
    }
}
