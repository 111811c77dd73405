namespace Strikora.Progression;

/// <summary>The stage of a match in the league of champions. The numbers are stored in the save file.</summary>
public enum LoCMatchStage
{
    Unknown = 0,
    Group = 1,
    PlayOff = 2,
    Trophy = 3,
}
