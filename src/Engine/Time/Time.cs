namespace Engine;

/// <summary>The frame clock. Everything that plays runs on scaled time, which a pause holds.</summary>
public static class Time
{
    // No frame counts for more: a window that was dragged must not make the game jump ahead.
    const float LongestFrame = .1f;
    public const float MostCaughtUp = .1f;

    const float UsualFixedStep = .0133f;

    /// <summary>How long a part of a long frame is, roughly: of two even parts each may be a quarter off.</summary>
    const float PartSeconds = 1 / 60f;

    static float scale = 1;
    static double began;
    static double unscaledBegan;

    /// <summary>Scaled seconds of the present part of the frame; while it is drawn and after it, of the whole.</summary>
    public static float Delta { get; private set; }
    public static float UnscaledDelta { get; private set; }

    /// <summary>Seconds that the whole frame took, also while time stands still.</summary>
    internal static float Passed { get; private set; }

    /// <summary>The shorter of this frame and the last: one long frame doesn't make a slow machine.</summary>
    internal static float PassedAtLeast { get; private set; }

    /// <summary>
    /// The player still sees the last screen, because the next isn't ready to be shown. Nothing moves until it is, and he can
    /// press nothing but directions and the way back.
    /// </summary>
    public static bool StandsStill { get; internal set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }
    public static double UnscaledNow { get; private set; }

    /// <summary>Counts the frames, and each part of a long one.</summary>
    public static long Frame { get; private set; }

    public static float Scale
    {
        get => scale;
        set => scale = MathF.Max(0, value);
    }

    public static float FixedStep
    {
        get;
        set => field = MathF.Max(.001f, value);
    } = UsualFixedStep;

    public static int TargetFrameRate { get; set; } = 60;
    public static bool VerticalSync { get; set; }

    /// <summary>The number that the present frame's first part has.</summary>
    internal static long FrameBegan { get; private set; }

    /// <summary>Returns in how many parts the frame is to be played.</summary>
    internal static int BeginFrame(float seconds)
    {
        FrameBegan = Frame + 1;
        began = Now;
        unscaledBegan = UnscaledNow;
        float last = Passed;
        Passed = Math.Clamp(seconds, 0, LongestFrame);
        PassedAtLeast = MathF.Min(last, Passed);
        return StandsStill ? 1 : Math.Max(1, (int)MathF.Round(Passed / PartSeconds));
    }

    internal static void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = StandsStill ? 0 : seconds;
        Delta = UnscaledDelta * scale;
        UnscaledNow += UnscaledDelta;
        Now += Delta;
    }

    /// <summary>All parts are played: from now on the frame counts as one.</summary>
    internal static void JoinParts()
    {
        Delta = (float)(Now - began);
        UnscaledDelta = (float)(UnscaledNow - unscaledBegan);
    }

    /// <summary>As at the start of the program.</summary>
    public static void Reset()
    {
        scale = 1;
        Delta = 0;
        UnscaledDelta = 0;
        Passed = 0;
        StandsStill = false;
        Now = 0;
        UnscaledNow = 0;
        Frame = 0;
        FrameBegan = 0;
        FixedStep = UsualFixedStep;
    }
}
