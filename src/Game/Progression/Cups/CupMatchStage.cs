namespace Strikora.Progression;

/// <summary>The stage of a match in any of the three cups. Each cup's own enumeration has the same numbers.</summary>
public enum CupMatchStage
{
    Unknown = 0,
    Group = 1,
    PlayOff = 2,
    Trophy = 3,
}
