namespace Strikora.CareerScreens;

/// <summary>The time until quests or challenges are renewed, as it stands in a sentence.</summary>
static class Countdown
{
    public static string Text(TimeSpan left)
    {
        left = left < TimeSpan.Zero ? TimeSpan.Zero : left;
        return Utils.WhiteBold(Utils.FormatTime((int)left.TotalHours, left.Minutes, left.Seconds));
    }
}
