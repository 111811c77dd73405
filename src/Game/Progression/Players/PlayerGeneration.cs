namespace Strikora.Progression;

/// <summary>Which model and controller a player has.</summary>
public enum PlayerGeneration
{
    Unknown = 0,
    First = 1,
    Second = 2,
}
