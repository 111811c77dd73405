using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Records what each frame costs.</summary>
/// <param name="innerProfiler">Another profiler to which all sections are passed on.</param>
sealed class FrameRecorder(IProfiler? innerProfiler) : IProfiler
{
    readonly ThreadClock clock = new();
    readonly ThreadClock[] driverClocks = ThreadClock.ForThreads(namePrefix: "llvmpipe");
    int depth;
    ThreadTimes timesBefore;
    long driverWorkBefore;
    long bytesBefore;

    public List<FrameCost> Frames { get; } = [];

    public void BeginSection(string what, object? whose)
    {
        innerProfiler?.BeginSection(what, whose);
        if (depth++ == 0)
        {
            driverWorkBefore = ReadDriverWork();
            timesBefore = clock.Now;
            bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        }
    }

    public void EndSection()
    {
        if (--depth == 0)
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
        long bytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        var now = clock.Now;
        Frames.Add(
            new(
                IsDrawn: GameHost.DrawsFrames,
                TotalMilliseconds: (now.ElapsedNanoseconds - timesBefore.ElapsedNanoseconds) / 1e6,
                GameThreadMilliseconds: (now.WorkedNanoseconds - timesBefore.WorkedNanoseconds) / 1e6,
                DriverMilliseconds: (ReadDriverWork() - driverWorkBefore) / 1e6,
                AllocatedBytes: bytes,
                DrawCalls: RenderStatistics.DrawCallCount + Engine.Interface.Stage.Main.DrawCalls,
                Triangles: RenderStatistics.TriangleCount
            )
        );
    }
}
