namespace Strikora.Progression;

/// <summary>The stage of a cup match, for all three cups; their own enumerations have the same numbers.</summary>
public enum CupMatchStage
{
    Unknown = 0,
    Group = 1,
    PlayOff = 2,
    Trophy = 3,
}
