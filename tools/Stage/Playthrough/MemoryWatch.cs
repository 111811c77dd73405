using System.Diagnostics;
using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Records how much memory a playthrough uses. It never forces a garbage collection, since a player's game doesn't,
/// either.
/// </summary>
sealed class MemoryWatch(Tally tally)
{
    long maxBytes;

    public void Look() => maxBytes = Math.Max(maxBytes, Environment.WorkingSet);

    public MemoryOfDay EndDay(int day)
    {
        Look();
        var memory = new MemoryOfDay(
            day,
            MaxMegabytes: ToMegabytes(maxBytes),
            MegabytesAtEnd: ToMegabytes(Environment.WorkingSet),
            ManagedMegabytes: ToMegabytes(GC.GetGCMemoryInfo().TotalCommittedBytes),
            GraphicsResources: Graphics.ResourceCount
        );
        maxBytes = 0;
        using var process = Process.GetCurrentProcess();
        tally.PeakMegabytes = ToMegabytes(process.PeakWorkingSet64);
        tally.MemoryByDay.Add(memory);
        return memory;
    }

    static int ToMegabytes(long bytes) => (int)(bytes / 1_000_000);
}
