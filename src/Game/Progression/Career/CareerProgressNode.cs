namespace Strikora.Progression;

/// <summary>Saved progress of a node on the career map.</summary>
[Saved]
public sealed class CareerProgressNode : BaseCareerProgressItem;
