using System.Diagnostics;

namespace Engine.Drawing;

/// <summary>Waits at the end of each frame, so that the game doesn't run faster than the wanted frame rate.</summary>
sealed class Pacer
{
    /// <summary>
    /// Time in clock ticks by which a sleeping thread may wake up too late. The last part of each wait is therefore
    /// spent without sleeping.
    /// </summary>
    static readonly long inexact = Stopwatch.Frequency / 600;

    /// <summary>
    /// A frame whose length differs by less than this fraction from the wanted length counts as exactly that long.
    /// </summary>
    const float Slack = .25f;

    long due = Stopwatch.GetTimestamp();
    long last = Stopwatch.GetTimestamp();
    float difference;

    /// <summary>Waits until the next frame is due, and returns the seconds since the last frame.</summary>
    public float Wait(int framesASecond)
    {
        if (framesASecond > 0)
        {
            long length = Stopwatch.Frequency / framesASecond;
            // After a long frame, the next frames aren't shortened to catch up.
            due = Math.Max(due + length, Stopwatch.GetTimestamp() - length / 4);
            while (Stopwatch.GetTimestamp() < due - inexact)
            {
                Thread.Sleep(1);
            }
            while (Stopwatch.GetTimestamp() < due)
            {
                Thread.SpinWait(40);
            }
        }
        long end = Stopwatch.GetTimestamp();
        float passed = (float)((end - last) / (double)Stopwatch.Frequency);
        last = end;
        return framesASecond > 0 ? Even(passed, 1f / framesASecond) : passed;
    }

    /// <summary>
    /// Replaces small variations in the length of frames by the wanted length, so that movement looks even. The
    /// differences are added up, and included once they are large enough.
    /// </summary>
    float Even(float passed, float wanted)
    {
        difference += passed - wanted;
        if (MathF.Abs(difference) < wanted * Slack)
        {
            return wanted;
        }
        float given = MathF.Max(0, wanted + difference);
        difference = 0;
        return given;
    }
}
