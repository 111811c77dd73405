namespace Engine;

/// <summary>The frame clock. The game runs on scaled time, which stops during a pause.</summary>
public static class Time
{
    // Maximum seconds that one frame plays. Without this limit, the game would jump ahead after a long frame, such as when
    // the window is dragged.
    const float MaxFrameSeconds = .1f;
    public const float MaxCatchUpSeconds = .1f;

    const float DefaultFixedStepSeconds = .0133f;

    /// <summary>Approximate seconds of each part into which a long frame is divided.</summary>
    const float FramePartSeconds = 1 / 60f;

    static float scale = 1;
    static double nowAtFrameStart;
    static double unscaledNowAtFrameStart;

    /// <summary>Scaled seconds of the current part of the frame; while drawing, of the whole frame.</summary>
    public static float Delta { get; private set; }
    public static float UnscaledDelta { get; private set; }

    /// <summary>Real seconds of the whole frame, even while <see cref="IsFrozen"/> stops the game.</summary>
    internal static float FrameSeconds { get; private set; }

    /// <summary>
    /// The shorter of the last two frames, in seconds. Used to recognise slow machines, since any machine can have a single
    /// long frame.
    /// </summary>
    internal static float MinSecondsOfLastTwoFrames { get; private set; }

    /// <summary>
    /// Whether the game stands still because the next screen isn't ready yet. Meanwhile, only directions and the back button
    /// respond.
    /// </summary>
    public static bool IsFrozen { get; internal set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }
    public static double UnscaledNow { get; private set; }

    /// <summary>Number of frames so far. Each part of a long frame counts as one.</summary>
    public static long Frame { get; private set; }

    public static float Scale
    {
        get => scale;
        set => scale = MathF.Max(0, value);
    }

    public static float FixedStepSeconds
    {
        get;
        set => field = MathF.Max(.001f, value);
    } = DefaultFixedStepSeconds;

    public static int TargetFrameRate { get; set; } = 60;
    public static bool UsesVerticalSync { get; set; }

    /// <summary>Value of <see cref="Frame"/> in the first part of the current frame.</summary>
    internal static long FrameNumberOfFirstPart { get; private set; }

    /// <summary>Begins a frame, and returns the number of parts in which it is to be played.</summary>
    internal static int BeginFrame(float seconds)
    {
        FrameNumberOfFirstPart = Frame + 1;
        nowAtFrameStart = Now;
        unscaledNowAtFrameStart = UnscaledNow;
        float last = FrameSeconds;
        FrameSeconds = Math.Clamp(seconds, 0, MaxFrameSeconds);
        MinSecondsOfLastTwoFrames = MathF.Min(last, FrameSeconds);
        return IsFrozen ? 1 : Math.Max(1, (int)MathF.Round(FrameSeconds / FramePartSeconds));
    }

    internal static void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = IsFrozen ? 0 : seconds;
        Delta = UnscaledDelta * scale;
        UnscaledNow += UnscaledDelta;
        Now += Delta;
    }

    /// <summary>Sets the deltas to those of the whole frame, after all its parts have been played.</summary>
    internal static void UseWholeFrameDeltas()
    {
        Delta = (float)(Now - nowAtFrameStart);
        UnscaledDelta = (float)(UnscaledNow - unscaledNowAtFrameStart);
    }

    public static void Reset()
    {
        scale = 1;
        Delta = 0;
        UnscaledDelta = 0;
        FrameSeconds = 0;
        IsFrozen = false;
        Now = 0;
        UnscaledNow = 0;
        Frame = 0;
        FrameNumberOfFirstPart = 0;
        FixedStepSeconds = DefaultFixedStepSeconds;
    }
}
