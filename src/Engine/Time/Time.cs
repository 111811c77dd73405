namespace Engine;

/// <summary>The frame clock. Everything that plays runs on scaled time, which a pause holds.</summary>
public static class Time
{
    // No frame counts for more: a window that was dragged must not make the game jump ahead.
    const float LongestFrame = .1f;
    public const float MostCaughtUp = .1f;

    const float UsualFixedStep = .0133f;

    static float scale = 1;

    public static float Delta { get; private set; }
    public static float UnscaledDelta { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }
    public static double UnscaledNow { get; private set; }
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

    internal static void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = UnscaledDelta * scale;
        UnscaledNow += UnscaledDelta;
        Now += Delta;
    }

    /// <summary>As at the start of the program.</summary>
    public static void Reset()
    {
        scale = 1;
        Delta = 0;
        UnscaledDelta = 0;
        Now = 0;
        UnscaledNow = 0;
        Frame = 0;
        FixedStep = UsualFixedStep;
    }
}
