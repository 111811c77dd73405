namespace Strikora.Progression;

public abstract class AchievementBaseDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
    public AchievementCategoryType CategoryType { get; init; }

    /// <summary>The others are left out everywhere.</summary>
    public bool Active { get; init; }
}
