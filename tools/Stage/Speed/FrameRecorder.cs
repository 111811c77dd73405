using Engine.Drawing;
using Engine.Host;

namespace Strikora.Stage;

/// <summary>Records what each frame costs.</summary>
/// <param name="innerProfiler">Another profiler to which all sections are passed on.</param>
sealed class FrameRecorder(IProfiler? innerProfiler) : IProfiler
{
    readonly ThreadClock clock = new();
    readonly ThreadClock[] driverClocks = ThreadClock.ForThreads(namePrefix: "llvmpipe");
    int openSectionCount;
    ThreadTimes timesAtFrameStart;
    long driverWorkAtFrameStart;
    long bytesAtFrameStart;

    public List<FrameCost> Frames { get; } = [];

    public void BeginSection(string what, object? whose)
    {
        innerProfiler?.BeginSection(what, whose);
        if (openSectionCount++ == 0)
        {
            driverWorkAtFrameStart = ReadDriverWork();
            timesAtFrameStart = clock.Now;
            bytesAtFrameStart = GC.GetAllocatedBytesForCurrentThread();
        }
    }

    public void EndSection()
    {
        if (--openSectionCount == 0)
        {
            RecordFrame();
        }
        innerProfiler?.EndSection();
    }

    long ReadDriverWork()
    {
        long worked = 0;
        for (int i = 0; GameHost.DrawsFrames && i < driverClocks.Length; i++)
        {
            worked += driverClocks[i].Now.WorkedNanoseconds;
        }
        return worked;
    }

    void RecordFrame()
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread() - bytesAtFrameStart;
        var now = clock.Now;
        Frames.Add(
            new(
                IsDrawn: GameHost.DrawsFrames,
                TotalMilliseconds: (now.ElapsedNanoseconds - timesAtFrameStart.ElapsedNanoseconds) / 1e6,
                GameThreadMilliseconds: (now.WorkedNanoseconds - timesAtFrameStart.WorkedNanoseconds) / 1e6,
                DriverMilliseconds: (ReadDriverWork() - driverWorkAtFrameStart) / 1e6,
                AllocatedBytes: bytes,
                DrawCalls: RenderStatistics.DrawCallCount + Engine.Interface.Stage.Main.DrawCalls,
                Triangles: RenderStatistics.TriangleCount
            )
        );
    }
}
