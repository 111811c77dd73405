using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The animation in which something won appears: large and transparent at first, it shrinks quickly and settles.
/// </summary>
public static class Stamp
{
    public const float Seconds = HitTime + SettleTime;

    const float HitTime = .25f;
    const float SettleTime = .1f;
    const float StartZoom = 2.5f;
    const float HitZoom = .9f;

    /// <summary>
    /// Sets the opacity and scale of an element for the seconds since the animation began. Before that, the element is
    /// invisible.
    /// </summary>
    public static void Pose(Element element, float seconds)
    {
        float falling = Maths.Clamp01(seconds / HitTime);
        float settling = Maths.Clamp01((seconds - HitTime) / SettleTime);
        element.Alpha = falling;
        element.Zoom = new(
            seconds < HitTime ? Maths.Lerp(StartZoom, HitZoom, falling * falling) : Maths.Lerp(HitZoom, 1, settling)
        );
    }
}
