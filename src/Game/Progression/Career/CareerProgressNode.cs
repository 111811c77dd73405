namespace Strikora.Progression;

/// <summary>Saved progress of a career node, which has no stars.</summary>
[Saved]
public sealed class CareerProgressNode : BaseCareerProgressItem;
