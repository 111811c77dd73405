namespace Strikora.Progression;

/// <summary>The numbers stand in the save file.</summary>
public enum CosmeticProductType
{
    Kit = 0,
    Energy = 1,

    /// <summary>Not for sale: a step of the daily quests' reward track gives it.</summary>
    ExclusiveKit = 2,
}
