namespace Strikora.Progression;

public sealed class AchievementDatabase
{
    public string[] Icons { get; init; } = [];
    public AchievementCategoryDefinition[] Categories { get; init; } = [];
    public AchievementDefinition[] Achievements { get; init; } = [];

    public AchievementDefinition? GetAchievementDefinition(int id, bool allowDisabled = false) =>
        id > 0 && Array.Find(Achievements, a => a.Id == id) is { } found && (found.Active || allowDisabled)
            ? found
            : null;

    public IEnumerable<AchievementDefinition> AllAchievements(bool activeOnly) =>
        Achievements.Where(a => a.Active || !activeOnly);

    public IEnumerable<AchievementCategoryDefinition> AllCategories => Categories.Where(c => c.Active);

    public IEnumerable<AchievementDefinition> GetAchievementsByCategory(AchievementCategoryType category) =>
        Achievements.Where(a => a.Active && a.CategoryType == category && a.Id != 0);
}
