namespace Strikora.Progression;

public abstract class AchievementBaseDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
    public AchievementCategoryType CategoryType { get; init; }

    /// <summary>Inactive entries are left out of every list.</summary>
    public bool Active { get; init; }
}
