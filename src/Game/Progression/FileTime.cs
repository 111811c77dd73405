namespace Strikora.Progression;

/// <summary>
/// Converts times to and from the text that is stored in preferences: the number of 100-nanosecond units since 1601.
/// </summary>
static class FileTime
{
    public static string ToText(DateTime utc) => utc.ToFileTimeUtc().ToString(CultureInfo.InvariantCulture);

    public static bool TryParse(string text, out DateTime utc)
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
