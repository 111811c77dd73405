namespace Strikora.Progression;

/// <summary>What a step of the reward track gives. The numbers are stored in the save file.</summary>
public enum DailyQuestRewardType
{
    None = 0,
    Coins = 1,
    Kit = 2,
}
