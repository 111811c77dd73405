namespace Strikora.Progression;

/// <summary>Moments as the preferences keep them: tenths of a microsecond since 1601, as text.</summary>
static class FileTime
{
    public static string ToText(DateTime utc) => utc.ToFileTimeUtc().ToString(CultureInfo.InvariantCulture);

    public static bool Read(string text, out DateTime utc)
    {
        utc = default;
        if (!long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long time))
        {
            return false;
        }
        try
        {
            utc = DateTime.FromFileTimeUtc(time);
        }
        catch (ArgumentOutOfRangeException)
        {
            return false;
        }
        return true;
    }
}
