namespace Engine;

/// <summary>Date and time of day. Tests and tools put their own in place.</summary>
public static class Clock
{
    public static Func<DateTime> Source { get; set; } = () => DateTime.UtcNow;
    public static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    public static DateTime UtcNow => Source();
    public static DateTime Now => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Zone);
}
