using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>A list whose upper ("horny") and lower ("dolny") edge fade while there is more beyond them.</summary>
public sealed class ScrollWithGradients : Component
{
    /// <summary>The share of the scrollable length over which an edge fades.</summary>
    const float Near = .1f;

    public required ScrollView scrollRect;
    public required Element hornyGradient;
    public required Element dolnyGradient;
    float hornaAlphaBase;
    float dolnaAlphaBase;

    public ScrollView Rect => scrollRect;

    protected override void OnWake()
    {
        hornaAlphaBase = hornyGradient.Alpha;
        dolnaAlphaBase = dolnyGradient.Alpha;
        scrollRect.Scrolled += () => OnScrolled(scrollRect.Normalised);
    }

    protected override void OnStart() => OnScrolled(Vector2.UnitY);

    /// <summary>y is 1 at the top.</summary>
    public void OnScrolled(Vector2 pos)
    {
        float y = Maths.Clamp01(pos.Y);
        hornyGradient.Alpha = hornaAlphaBase * Maths.Clamp01((1 - y) / Near);
        dolnyGradient.Alpha = dolnaAlphaBase * Maths.Clamp01(y / Near);
    }

    public void GradientsActive(bool active) => hornyGradient.Shown = dolnyGradient.Shown = active;

    /// <summary>Brings a point of the screen to the list's upper left corner.</summary>
    public void ScrollTo(Vector2 point)
    {
        var canvas = scrollRect.Canvas;
        scrollRect.Offset += scrollRect.ToLocal((canvas?.Size ?? default) / 2 + point with { Y = -point.Y });
        OnScrolled(scrollRect.Normalised);
    }
}
