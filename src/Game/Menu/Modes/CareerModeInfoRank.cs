using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The texts and the icon in the row of one rank: what the rank requires and what it gives.</summary>
public sealed record CareerModeInfoRank(Label Reward, Label Label, Image Icon);
