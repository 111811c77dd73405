using Engine.Interface;

namespace Strikora.Menu;

/// <summary>What a rank of a level asks for and pays.</summary>
public sealed record CareerModeInfoRank(Label Reward, Label Label, Image Icon);
