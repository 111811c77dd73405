namespace Strikora.Progression;

/// <summary>The numbers stand in the save file.</summary>
public enum EuroMatchStage
{
    Unknown = 0,
    Group = 1,
    PlayOff = 2,
    Trophy = 3,
}
