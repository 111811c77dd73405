namespace Strikora.Progression;

/// <summary>
/// The time at which something that lasts a day ends. It is stored in <see cref="GameData"/>, not in a save file.
/// </summary>
/// <param name="longestDay">Maximum length of a day in hours. A calendar day has 25 when summer time ends.</param>
sealed class DayTimer(string key, int longestDay = 24)
{
    static readonly TimeSpan day = TimeSpan.FromDays(1);

    public DateTime End { get; set; }

    /// <summary>
    /// Returns the time left. The result is false if that was more than a day, because the clock was set back. Then the
    /// end has been moved closer, and the caller has to save it.
    /// </summary>
    public bool IsValid(out TimeSpan timeLeft)
    {
        timeLeft = End - Clock.UtcNow;
        var excess = timeLeft - TimeSpan.FromHours(longestDay);
        if (excess <= TimeSpan.Zero)
        {
            return true;
        }
        End -= Math.Ceiling(excess / day) * day;
        timeLeft = End - Clock.UtcNow;
        return false;
    }

    public bool Read(string text)
    {
        if (!FileTime.Read(text, out var time))
        {
            return false;
        }
        End = time;
        return true;
    }

    /// <summary>Loads the end. Returns false if no valid time is stored.</summary>
    public bool Load() => GameData.GetString(key, out string text) && Read(text);

    public void Save()
    {
        GameData.SetString(key, FileTime.ToText(End));
        GameData.ApplyChanges();
    }
}
