namespace Strikora.Progression;

/// <summary>The kind of a shop item. The numbers are stored in the save file.</summary>
public enum CosmeticProductType
{
    Kit = 0,
    Energy = 1,

    /// <summary>Not for sale: a step of the daily quests' reward track gives it.</summary>
    ExclusiveKit = 2,
}
