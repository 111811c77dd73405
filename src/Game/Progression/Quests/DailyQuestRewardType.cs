namespace Strikora.Progression;

/// <summary>The numbers stand in the save file.</summary>
public enum DailyQuestRewardType
{
    None = 0,
    Coins = 1,
    Kit = 2,
}
