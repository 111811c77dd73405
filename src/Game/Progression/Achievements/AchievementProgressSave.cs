namespace Strikora.Progression;

[Saved]
public sealed class AchievementProgressSave(Dictionary<int, AchievementProgressItem> progress, int version)
{
    AchievementProgressSave()
        : this([], 0) { }

    public Dictionary<int, AchievementProgressItem> Progress { get; private set; } = progress;
    public int Version { get; set; } = version;
}
