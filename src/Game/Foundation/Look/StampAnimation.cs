using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The animation in which something won appears: large and transparent at first, it shrinks quickly and settles.
/// </summary>
public static class StampAnimation
{
    public const float DurationSeconds = HitTime + SettleTime;

    const float HitTime = .25f;
    const float SettleTime = .1f;
    const float StartScale = 2.5f;
    const float HitScale = .9f;

    /// <summary>
    /// Sets the opacity and scale of an element for the seconds since the animation began. Before that, the element is
    /// invisible.
    /// </summary>
    public static void Apply(Element element, float seconds)
    {
        float falling = Maths.Clamp01(seconds / HitTime);
        float settling = Maths.Clamp01((seconds - HitTime) / SettleTime);
        element.Alpha = falling;
        element.Scale = new(
            seconds < HitTime ? Maths.Lerp(StartScale, HitScale, falling * falling) : Maths.Lerp(HitScale, 1, settling)
        );
    }
}
