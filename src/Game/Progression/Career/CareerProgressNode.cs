namespace Strikora.Progression;

/// <summary>A stop of the career: won or not, without stars.</summary>
[Saved]
public sealed class CareerProgressNode : BaseCareerProgressItem;
