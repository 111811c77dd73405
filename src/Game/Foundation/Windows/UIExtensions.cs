using Engine.Interface;

namespace Strikora.Foundation;

public static class UIExtensions
{
    /// <summary>Returns the bounds of an element in the coordinates of another element.</summary>
    public static Rect TransformBoundsTo(this Element? source, Element target)
    {
        if (source == null)
        {
            return default;
        }
        Vector2 min = new(float.PositiveInfinity);
        Vector2 max = new(float.NegativeInfinity);
        Vector2 size = source.Size;
        foreach (var corner in (ReadOnlySpan<Vector2>)[default, size with { Y = 0 }, size, size with { X = 0 }])
        {
            var at = target.ToLocal(Vector2.Transform(corner, source.LocalToCanvas));
            min = Vector2.Min(min, at);
            max = Vector2.Max(max, at);
        }
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    /// <summary>
    /// Converts a distance into a fraction of the scrollable length. Returns 0 if nothing can be scrolled.
    /// </summary>
    public static float NormalizeScrollDistance(this ScrollView scrollRect, int axis, float distance)
    {
        float room = axis == 0 ? scrollRect.MaxOffset.X : scrollRect.MaxOffset.Y;
        return room > 0 ? distance / room : 0;
    }

    /// <summary>
    /// Scrolls until an element is as close as possible to the centre of the view. Axis 0 is horizontal, axis 1
    /// vertical.
    /// </summary>
    public static void ScrollToCenter(this ScrollView scrollRect, Element target, int axis)
    {
        scrollRect.Stop();
        var away = target.TransformBoundsTo(scrollRect).Centre - scrollRect.Size / 2;
        var now = scrollRect.NormalisedPosition;
        scrollRect.NormalisedPosition =
            axis == 0
                ? now with
                {
                    X = Maths.Clamp01(now.X + scrollRect.NormalizeScrollDistance(0, away.X)),
                }
                : now with
                {
                    Y = Maths.Clamp01(now.Y - scrollRect.NormalizeScrollDistance(1, away.Y)),
                };
    }
}
