using System.Diagnostics;

namespace Strikora.Foundation;

/// <summary>Stopwatches that are found by name. A stopwatch that was never started shows 0.</summary>
public static class Timer
{
    static readonly Dictionary<string, Stopwatch> _timers = [];

    public static void Start(string name)
    {
        if (!_timers.TryGetValue(name, out var timer))
        {
            _timers[name] = timer = new();
        }
        timer.Restart();
    }

    public static void Stop(string name) => _timers.GetValueOrDefault(name)?.Stop();

    public static double StopAndReturnMS(string name)
    {
        Stop(name);
        return Elapsed(name).TotalMilliseconds;
    }

    public static string FormatElapsedTime(string name, bool stop = true)
    {
        if (stop)
        {
            Stop(name);
        }
        return Format(Elapsed(name));
    }

    /// <summary>Formats a time as seconds and milliseconds. Whole minutes are left out.</summary>
    internal static string Format(TimeSpan time) => $"{time.Seconds}.{time.Milliseconds:000}s";

    public static void Clear() => _timers.Clear();

    static TimeSpan Elapsed(string name) => _timers.GetValueOrDefault(name)?.Elapsed ?? TimeSpan.Zero;
}
