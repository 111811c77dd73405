namespace Strikora.Progression;

/// <summary>The stage of a Copa match. The numbers are stored in the save file.</summary>
public enum CopaMatchStage
{
    Unknown = 0,
    Group = 1,
    PlayOff = 2,
    Trophy = 3,
}
