namespace Strikora.Progression;

/// <summary>Saved progress of a career node. Career levels give no stars.</summary>
[Saved]
public sealed class CareerProgressNode : BaseCareerProgressItem;
