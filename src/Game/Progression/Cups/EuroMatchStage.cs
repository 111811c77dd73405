namespace Strikora.Progression;

/// <summary>The stage of a Euro match. The numbers are stored in the save file.</summary>
public enum EuroMatchStage
{
    Unknown = 0,
    Group = 1,
    PlayOff = 2,
    Trophy = 3,
}
