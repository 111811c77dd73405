namespace Strikora.Progression;

public abstract class AchievementBaseDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
    public AchievementCategoryType CategoryType { get; init; }

    /// <summary>Whether the game uses this achievement or category.</summary>
    public bool Active { get; init; }
}
