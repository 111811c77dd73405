namespace Engine;

/// <summary>Date and time of day. Tests and tools can replace their source.</summary>
public static class Clock
{
#pragma warning disable RS0030 // The one place that asks the system.
    public static Func<DateTime> Source { get; set; } = () => DateTime.UtcNow;
#pragma warning restore RS0030
    public static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    public static DateTime UtcNow => Source();
    public static DateTime Now => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Zone);
}
