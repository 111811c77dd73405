namespace Strikora.Progression;

/// <summary>When something that lasts a day ends. The moment stands in a checked preference, not in a save file.</summary>
/// <param name="longestDay">In hours. A day on the calendar may have 25.</param>
sealed class DayTimer(string key, int longestDay = 24)
{
    static readonly TimeSpan day = TimeSpan.FromDays(1);

    public DateTime End { get; set; }

    /// <summary>
    /// False when more than such a day was left, because the clock was set back: the end has then moved closer and is to be
    /// stored.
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

    /// <summary>False when nothing sensible was stored.</summary>
    public bool Load() => GameData.GetString(key, out string text) && Read(text);

    public void Save()
    {
        GameData.SetString(key, FileTime.ToText(End));
        GameData.ApplyChanges();
    }
}
