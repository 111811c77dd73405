namespace Strikora.Progression;

/// <summary>The achievements as they stand in their save file.</summary>
[Saved]
public sealed class AchievementProgressSave(Dictionary<int, AchievementProgressItem> progress, int version)
{
    AchievementProgressSave()
        : this([], 0) { }

    public Dictionary<int, AchievementProgressItem> Progress { get; private set; } = progress;
    public int Version { get; set; } = version;
}
