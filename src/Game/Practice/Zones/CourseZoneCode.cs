namespace Strikora.Practice;

/// <summary>Codes that tell what a zone of a course does.</summary>
public static class CourseZoneCode
{
    public const int Finish = 2;
    public const int Reward = 1;
    public const int Used = 0;
    public const int Penalty = -1;
    public const int Border = -2;

    /// <summary>The border of a computer-controlled runner's lane.</summary>
    public const int RivalBorder = -3;

    /// <summary>Marks a zone as used, so that it can't count again, and makes it fainter.</summary>
    public static void MarkUsed(this PratciseCheckpoint zone)
    {
        zone.IntData = Used;
        zone.SetAlpha(.25f, .125f, 1);
    }
}
