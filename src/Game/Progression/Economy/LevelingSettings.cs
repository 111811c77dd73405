namespace Strikora.Progression;

/// <summary>The table that turns experience into player levels.</summary>
public sealed class LevelingSettings
{
    public LevelInfo[] Levels { get; init; } = [];

    public int MaxLevel => Levels.Length;

    public int GetLevel(int xp) => GetLevelInfoByXp(xp)?.LevelNum ?? 0;

    public LevelInfo? GetLevelInfoByXp(int xp)
    {
        int needed = 0;
        foreach (var level in Levels)
        {
            if (level.XpNeeded > 0 && xp < (needed += level.XpNeeded))
            {
                return level;
            }
        }
        return Levels.LastOrDefault();
    }

    /// <summary>The experience inside its level. On the line between two it is the lower one's end with <paramref name="up"/>, else the upper one's start.</summary>
    public int GetCurrentLevelXp(int xp, bool up)
    {
        if (Levels.Length == 0)
        {
            return 0;
        }
        foreach (var level in Levels)
        {
            if (level.XpNeeded <= 0)
            {
                continue;
            }
            if (up ? xp <= level.XpNeeded : xp < level.XpNeeded)
            {
                break;
            }
            xp -= level.XpNeeded;
        }
        return xp;
    }

    public LevelInfo? GetLevelInfo(int levelNum) => Array.Find(Levels, l => l.LevelNum == levelNum);

    public string? GetSprite(int level) => GetLevelInfo(level)?.Sprite;

    public string? GetRewardSprite(int level) => GetLevelInfo(level)?.RewardSprite;

    public string? GetRewardKey(int level) => GetLevelInfo(level)?.RewardKey;
}
