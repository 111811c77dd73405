namespace Strikora.Progression;

public sealed class AchievementDatabase
{
    public string[] Icons { get; init; } = [];
    public AchievementCategoryDefinition[] Categories { get; init; } = [];
    public AchievementDefinition[] Achievements { get; init; } = [];

    public int CategoriesSize => Categories.Length;
    public int AchievementsSize => Achievements.Length;

    public AchievementDefinition? GetAchievementDefinition(int id, bool allowDisabled = false)
    {
        // A match calls this method every frame, so it must not allocate memory.
        foreach (var one in Achievements)
        {
            if (one.Id == id)
            {
                return id > 0 && (one.Active || allowDisabled) ? one : null;
            }
        }
        return null;
    }

    public IEnumerable<AchievementDefinition> AllAchievements(bool activeOnly) =>
        Achievements.Where(a => a.Active || !activeOnly);

    public IEnumerable<AchievementCategoryDefinition> AllCategories => Categories.Where(c => c.Active);

    public IEnumerable<AchievementDefinition> GetAchievementsByCategory(AchievementCategoryType category) =>
        Achievements.Where(a => a.Active && a.CategoryType == category && a.Id != 0);

    /// <summary>Returns a random active achievement, or null if none is active.</summary>
    public AchievementDefinition? GetRandomAchievement
    {
        get
        {
            AchievementDefinition[] active = [.. AllAchievements(activeOnly: true)];
            return active.Length > 0 ? active[GameRandom.Range(0, active.Length)] : null;
        }
    }

    public string? GetIcon(int index) => Icons.ElementAtOrDefault(index);

    public int GetIconId(string picture) => Math.Max(0, Array.IndexOf(Icons, picture));

    public bool LocKeyFound(string key) => Loc.KeyFound(key);
}
