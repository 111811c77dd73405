namespace Strikora.Progression;

/// <summary>Stores when the day's quests or challenges end, in <see cref="GameData"/> instead of a save file.</summary>
/// <param name="maxDayHours">Maximum length of a day in hours. A calendar day has 25 when summer time ends.</param>
sealed class DayTimer(string key, int maxDayHours = 24)
{
    static readonly TimeSpan day = TimeSpan.FromDays(1);

    public DateTime EndTime { get; set; }

    /// <summary>
    /// Gets the time left. If it is more than a day because the clock was set back, corrects the end and returns false. The
    /// caller then has to save the end.
    /// </summary>
    public bool IsValid(out TimeSpan timeLeft)
    {
        timeLeft = EndTime - Clock.UtcNow;
        var excess = timeLeft - TimeSpan.FromHours(maxDayHours);
        if (excess <= TimeSpan.Zero)
        {
            return true;
        }
        EndTime -= Math.Ceiling(excess / day) * day;
        timeLeft = EndTime - Clock.UtcNow;
        return false;
    }

    public bool ParseEndTime(string text)
    {
        if (!FileTime.TryParse(text, out var time))
        {
            return false;
        }
        EndTime = time;
        return true;
    }

    /// <summary>Loads the end time. Returns false if no valid time is stored.</summary>
    public bool Load() => GameData.GetString(key, out string text) && ParseEndTime(text);

    public void Save()
    {
        GameData.SetString(key, FileTime.ToText(EndTime));
        GameData.ApplyChanges();
    }
}
