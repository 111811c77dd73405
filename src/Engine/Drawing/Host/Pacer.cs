using System.Diagnostics;

namespace Engine.Drawing;

/// <summary>Ends each frame when its time is up, so that the game runs no faster than wanted.</summary>
sealed class Pacer
{
    /// <summary>A sleeping thread wakes up to this much late; the rest is waited awake.</summary>
    static readonly long inexact = Stopwatch.Frequency / 600;

    /// <summary>A frame that is off by less than this share counts as one of the wanted length.</summary>
    const float Slack = .25f;

    long due = Stopwatch.GetTimestamp();
    long last = Stopwatch.GetTimestamp();
    float difference;

    /// <summary>Returns the seconds since its last return.</summary>
    public float Wait(int framesASecond)
    {
        if (framesASecond > 0)
        {
            long length = Stopwatch.Frequency / framesASecond;
            // After a long frame the next ones don't hurry to catch up.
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

    /// <summary>The clock trembles a little from frame to frame; what moves on the screen must not. Nothing is lost: differences add up until they matter.</summary>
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
