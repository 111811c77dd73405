namespace Strikora.Progression;

/// <summary>
/// The time at which something that lasts a day ends. It is stored in <see cref="GameData"/>, not in a save file.
/// </summary>
/// <param name="longestDay">Maximum length of a day in hours. A calendar day has 25 when summer time ends.</param>
sealed class DayTimer(string key, int longestDay = 24)
{
    static readonly TimeSpan day = TimeSpan.FromDays(1);

    public DateTime EndTime { get; set; }

    /// <summary>
    /// Returns the time left. The result is false if that was more than a day, because the clock was set back. Then the
    /// end has been moved closer, and the caller has to save it.
    /// </summary>
    public bool IsValid(out TimeSpan timeLeft)
    {
        timeLeft = EndTime - Clock.UtcNow;
        var excess = timeLeft - TimeSpan.FromHours(longestDay);
        if (excess <= TimeSpan.Zero)
        {
            return true;
        }
        EndTime -= Math.Ceiling(excess / day) * day;
        timeLeft = EndTime - Clock.UtcNow;
        return false;
    }

    public bool ReadEndTime(string text)
    {
        if (!FileTime.TryParse(text, out var time))
        {
            return false;
        }
        EndTime = time;
        return true;
    }

    /// <summary>Loads the end. Returns false if no valid time is stored.</summary>
    public bool Load() => GameData.GetString(key, out string text) && ReadEndTime(text);

    public void Save()
    {
        GameData.SetString(key, FileTime.ToText(EndTime));
        GameData.ApplyChanges();
    }
}
