namespace Strikora.Progression;

/// <summary>The table that converts experience points into player levels.</summary>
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

    /// <summary>
    /// Returns the experience points gained within the current level. With <paramref name="up"/>, a level that has just been
    /// completed still counts as the current one.
    /// </summary>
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
