namespace Engine.Interface;

/// <summary>Durations of interface animations, in seconds, and their easing.</summary>
public static class AnimationTiming
{
    public const float PressSeconds = .06f;
    public const float ReleaseSeconds = .12f;
    public const float SlideInSeconds = .25f;

    /// <summary>Seconds that parts of a screen take to fade in or out.</summary>
    public const float FadeSeconds = .15f;

    /// <summary>Seconds in which the old screen splits open and uncovers the new one.</summary>
    public const float ScreenOpeningSeconds = .25f;
    public const float RowSlideInDelaySeconds = .02f;
    public const float FocusMoveSeconds = .12f;

    /// <summary>
    /// Seconds between two steps of the focus while a direction is held. Lists scroll each step in the same time.
    /// </summary>
    public const float FocusRepeatSeconds = .12f;
    public const float ShakeSeconds = .3f;
    public const float ShineSeconds = .7f;
    public const float ShineIntervalSeconds = 5;
    public const float RippleSeconds = 1.2f;

    public static float EaseOut(float progress) => 1 - Maths.Pow(1 - Math.Clamp(progress, 0, 1), 3);
}
