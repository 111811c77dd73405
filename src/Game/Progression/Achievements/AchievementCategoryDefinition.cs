namespace Strikora.Progression;

/// <summary>A tab of the achievements screen.</summary>
public sealed class AchievementCategoryDefinition : AchievementBaseDefinition;
