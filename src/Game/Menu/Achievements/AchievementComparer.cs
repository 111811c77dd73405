namespace Strikora.Menu;

/// <summary>The order of the cards: first those with a claimable reward, last those that are done.</summary>
public sealed class AchievementComparer : IComparer<AchievementWrapper>
{
    public int Compare(AchievementWrapper? x, AchievementWrapper? y) =>
        (SortRank(x), x?.Def.Id).CompareTo((SortRank(y), y?.Def.Id));

    static int SortRank(AchievementWrapper? achievement) =>
        achievement switch
        {
            { IsClaimable: true } => 0,
            { IsDone: false } => 1,
            _ => 2,
        };
}
