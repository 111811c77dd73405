using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Records what each frame costs.</summary>
/// <param name="details">Another profiler to which all sections are passed on.</param>
sealed class FrameRecorder(ITurnWatcher? details) : ITurnWatcher
{
    readonly ThreadClock clock = new();
    readonly ThreadClock[] driverClocks = ThreadClock.OfThreads(named: "llvmpipe");
    int depth;
    ThreadTimes timesBefore;
    long driverBefore;
    long bytesBefore;

    public List<FrameCost> Frames { get; } = [];

    public void Begins(string what, object? whose)
    {
        details?.Begins(what, whose);
        if (depth++ == 0)
        {
            driverBefore = DriverWork();
            timesBefore = clock.Now;
            bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        }
    }

    public void Ends()
    {
        if (--depth == 0)
        {
            Record();
        }
        details?.Ends();
    }

    long DriverWork()
    {
        long worked = 0;
        for (int i = 0; Host.Paints && i < driverClocks.Length; i++)
        {
            worked += driverClocks[i].Now.Worked;
        }
        return worked;
    }

    void Record()
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        var now = clock.Now;
        Frames.Add(
            new(
                Drawn: Host.Paints,
                Passed: (now.Passed - timesBefore.Passed) / 1e6,
                OwnWork: (now.Worked - timesBefore.Worked) / 1e6,
                DriverWork: (DriverWork() - driverBefore) / 1e6,
                Bytes: bytes,
                Draws: Cost.Draws + Engine.Interface.Stage.Main.Draws,
                Triangles: Cost.Triangles
            )
        );
    }
}
