namespace Strikora.Menu;

/// <summary>Formats the time until quests or challenges are renewed as bold white text.</summary>
static class CountdownTexts
{
    public static string Text(TimeSpan left)
    {
        left = left < TimeSpan.Zero ? TimeSpan.Zero : left;
        return Utils.WhiteBold(Utils.FormatTime((int)left.TotalHours, left.Minutes, left.Seconds));
    }
}
