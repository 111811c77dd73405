namespace Strikora.Minigames;

/// <summary>The codes of the zones of a course.</summary>
public static class CourseCode
{
    public const int Finish = 2;
    public const int Reward = 1;
    public const int Used = 0;
    public const int Penalty = -1;
    public const int Border = -2;

    /// <summary>The edge of a computer runner's lane.</summary>
    public const int RivalBorder = -3;

    /// <summary>A penalty zone counts once: it fades.</summary>
    public static void UseUp(this PratciseCheckpoint zone)
    {
        zone.IntData = Used;
        zone.SetAlpha(.25f, .125f, 1);
    }
}
