using System.Diagnostics;
using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Records how much memory a playthrough uses. It never forces a garbage collection, since a player's game doesn't,
/// either.
/// </summary>
sealed class MemoryWatch(Tally tally)
{
    long most;

    public void Look() => most = Math.Max(most, Environment.WorkingSet);

    public MemoryOfDay EndDay(int day)
    {
        Look();
        var memory = new MemoryOfDay(
            day,
            Most: Megabytes(most),
            AtEnd: Megabytes(Environment.WorkingSet),
            Managed: Megabytes(GC.GetGCMemoryInfo().TotalCommittedBytes),
            OnCard: Graphics.Living
        );
        most = 0;
        using var process = Process.GetCurrentProcess();
        tally.PeakMegabytes = Megabytes(process.PeakWorkingSet64);
        tally.MemoryByDay.Add(memory);
        return memory;
    }

    static int Megabytes(long bytes) => (int)(bytes / 1_000_000);
}
