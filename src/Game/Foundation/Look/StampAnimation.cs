using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The animation in which something won appears: large and transparent at first, it shrinks quickly and settles.
/// </summary>
public static class StampAnimation
{
    public const float DurationSeconds = FallSeconds + SettleSeconds;

    const float FallSeconds = .25f;
    const float SettleSeconds = .1f;
    const float StartScale = 2.5f;
    const float ScaleAfterFall = .9f;

    /// <summary>
    /// Sets the opacity and scale of an element at a time of the animation. If the time is negative, the element is
    /// invisible.
    /// </summary>
    public static void AnimateElement(Element element, float secondsSinceStart)
    {
        float falling = Maths.Clamp01(secondsSinceStart / FallSeconds);
        float settling = Maths.Clamp01((secondsSinceStart - FallSeconds) / SettleSeconds);
        element.Alpha = falling;
        element.Scale = new(
            secondsSinceStart < FallSeconds
                ? Maths.Lerp(StartScale, ScaleAfterFall, falling * falling)
                : Maths.Lerp(ScaleAfterFall, 1, settling)
        );
    }
}
