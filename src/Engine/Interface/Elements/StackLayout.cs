namespace Engine.Interface;

/// <summary>A layout that places its visible children one after the other, each at its own size.</summary>
public sealed class StackLayout(Place place, float gap, bool isVertical = false, float align = 0) : Element(place)
{
    /// <summary>
    /// Returns the rectangle of a child after all visible ones before it. The constructor's `align` places the whole
    /// line at the start (0) or the end (1) of the free space, or in between.
    /// </summary>
    protected override Rect RectOf(Element child)
    {
        float before = 0;
        float all = -gap;
        bool passed = false;
        for (int i = 0; i < Children.Count; i++)
        {
            var other = Children[i];
            passed |= other == child;
            if (!other.Shown)
            {
                continue;
            }
            float length = gap + (isVertical ? other.Place.Size.Y : other.Place.Size.X);
            all += length;
            if (!passed)
            {
                before += length;
            }
        }
        Vector2 size = Size;
        Vector2 own = child.Place.Size;
        return isVertical
            ? new((size.X - own.X) / 2, (size.Y - all) * align + before, own.X, own.Y)
            : new((size.X - all) * align + before, (size.Y - own.Y) / 2, own.X, own.Y);
    }
}
