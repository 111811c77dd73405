using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Practice;

/// <summary>Lists what each rank of a challenge requires, with its points for the ladder or its stars.</summary>
public sealed class PratciseResultRequirements
{
    public required CareerModeInfoRank[] ranks;
    public required Element[] starsObj;

    public void SetRanks(BaseChallengeDefinition baseDef, bool doubleRewards)
    {
        bool givesPoints = baseDef is DailyChallengeDefinition;
        for (int i = 0; i < Math.Min(ranks.Length, baseDef.NumRanks); i++)
        {
            ranks[i].Label.Text = RankRows.RequirementText(baseDef, i);
            ranks[i].Reward.Text = $"{BaseChallengeDefinition.GetRankScore(baseDef, i) * (doubleRewards ? 2 : 1)}";
            ranks[i].Reward.Shown = givesPoints;
            ranks[i].Icon.Shown = givesPoints;
            starsObj[i].Shown = !givesPoints;
        }
    }
}
