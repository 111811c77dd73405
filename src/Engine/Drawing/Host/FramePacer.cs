using System.Diagnostics;

namespace Engine.Drawing;

/// <summary>Waits at the end of each frame, so that the game doesn't run faster than the wanted frame rate.</summary>
sealed class FramePacer
{
    /// <summary>
    /// Time in clock ticks by which a sleeping thread may wake up too late. The last part of each wait is therefore
    /// spent without sleeping.
    /// </summary>
    static readonly long sleepInaccuracyTicks = Stopwatch.Frequency / 600;

    /// <summary>
    /// A frame whose length differs by less than this fraction from the wanted length counts as exactly that long.
    /// </summary>
    const float ToleratedDifferenceFraction = .25f;

    long nextFrameTicks = Stopwatch.GetTimestamp();
    long lastFrameTicks = Stopwatch.GetTimestamp();
    float pendingDifferenceSeconds;

    /// <summary>Waits until the next frame is due, and returns the seconds since the last frame.</summary>
    public float WaitForNextFrame(int framesPerSecond)
    {
        if (framesPerSecond > 0)
        {
            long length = Stopwatch.Frequency / framesPerSecond;
            // After a long frame, the next frames aren't shortened to catch up.
            nextFrameTicks = Math.Max(nextFrameTicks + length, Stopwatch.GetTimestamp() - length / 4);
            while (Stopwatch.GetTimestamp() < nextFrameTicks - sleepInaccuracyTicks)
            {
                Thread.Sleep(1);
            }
            while (Stopwatch.GetTimestamp() < nextFrameTicks)
            {
                Thread.SpinWait(40);
            }
        }
        long end = Stopwatch.GetTimestamp();
        float passed = (float)((end - lastFrameTicks) / (double)Stopwatch.Frequency);
        lastFrameTicks = end;
        return framesPerSecond > 0 ? SmoothFrameSeconds(passed, 1f / framesPerSecond) : passed;
    }

    /// <summary>
    /// Replaces small variations in the length of frames by the wanted length, so that movement looks even. The differences
    /// are added up, and corrected in one frame once they are large enough.
    /// </summary>
    float SmoothFrameSeconds(float passedSeconds, float wantedSeconds)
    {
        pendingDifferenceSeconds += passedSeconds - wantedSeconds;
        if (MathF.Abs(pendingDifferenceSeconds) < wantedSeconds * ToleratedDifferenceFraction)
        {
            return wantedSeconds;
        }
        float given = MathF.Max(0, wantedSeconds + pendingDifferenceSeconds);
        pendingDifferenceSeconds = 0;
        return given;
    }
}
