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
        for (int i = 0; i < Math.Min(ranks.Length, baseDef.NumRanks); i++)
        {
            ranks[i].Label.Text = RankRows.DemandText(baseDef, i);
            ranks[i].Reward.Text = $"{BaseChallengeDefinition.GetRankScore(baseDef, i) * (doubleRewards ? 2 : 1)}";
            ranks[i].Reward.Shown = paysCoins;
            ranks[i].Icon.Shown = paysCoins;
            starsObj[i].Shown = !paysCoins;
        }
    }
}
