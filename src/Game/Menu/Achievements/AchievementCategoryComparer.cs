namespace Strikora.Menu;

/// <summary>The order of the tabs: completed categories last.</summary>
public sealed class AchievementCategoryComparer : IComparer<AchievementCategory>
{
    public int Compare(AchievementCategory? x, AchievementCategory? y) =>
        (x?.Completed, x?.CategoryType).CompareTo((y?.Completed, y?.CategoryType));
}
