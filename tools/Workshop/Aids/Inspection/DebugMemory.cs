using System.Diagnostics;
using Engine.Interface;

namespace Strikora.Workshop;

public sealed class DebugMemory : Component
{
    const long Megabyte = 1048576;

    public required Label heapSize;
    public required Label usedSize;
    public required Label totalAllocated;
    public required Label totalReserved;
    readonly long[] _shownByteCounts = [-1, -1, -1, -1];

    protected override void OnUpdate()
    {
        using var process = Process.GetCurrentProcess();
        Show(0, heapSize, GC.GetGCMemoryInfo().TotalCommittedBytes);
        Show(1, usedSize, GC.GetTotalMemory(forceFullCollection: false));
        Show(2, totalAllocated, process.WorkingSet64);
        Show(3, totalReserved, process.PrivateMemorySize64);
    }

    void Show(int which, Label? label, long bytes)
    {
        if (label == null || bytes == _shownByteCounts[which])
        {
            return;
        }
        _shownByteCounts[which] = bytes;
        label.Text = FormatMegabytes(bytes);
    }

    /// <summary>Writes a size in megabytes. Sizes below one megabyte are written as 0.</summary>
    internal static string FormatMegabytes(long bytes) =>
        string.Format(
            CultureInfo.InvariantCulture,
            "{0:0.00}{1}",
            bytes < Megabyte ? 0 : bytes / (float)Megabyte,
            bytes < Megabyte ? "B" : "MB"
        );
}
