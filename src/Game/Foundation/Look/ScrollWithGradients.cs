using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// A scrolling list whose upper (Slovak: horny) and lower (dolny) edge fade out while more content lies beyond them.
/// </summary>
public class ScrollWithGradients : ScrollView
{
    const float FadeHeight = 70;

    /// <summary>Fraction of the scrollable length after which the fade-out at an edge is fully visible.</summary>
    const float FadeInFraction = .1f;

    public readonly Element hornyGradient;
    public readonly Element dolnyGradient;

    /// <param name="colourAbove">Background colour at the upper edge.</param>
    /// <param name="colourBelow">Background colour at the lower edge.</param>
    public ScrollWithGradients(Place place, Vector2 contentSize, Colour colourAbove, Colour colourBelow)
        : base(place, contentSize)
    {
        hornyGradient = Add(
            new Shape(Place.TopRow(0, 0, 0, FadeHeight), Fill.DownwardGradient(colourAbove, colourAbove.ScaleAlpha(0)))
        );
        dolnyGradient = Add(
            new Shape(
                Place.BottomRow(0, 0, 0, FadeHeight),
                Fill.DownwardGradient(colourBelow.ScaleAlpha(0), colourBelow)
            )
        );
        GradientsActive(active: false);
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        GradientsActive(MaxOffset.Y > 0);
        float fromTop = Maths.InverseLerp(0, Math.Max(1, MaxOffset.Y), Offset.Y);
        hornyGradient.Alpha = Maths.Clamp01(fromTop / FadeInFraction);
        dolnyGradient.Alpha = Maths.Clamp01((1 - fromTop) / FadeInFraction);
    }

    void GradientsActive(bool active)
    {
        hornyGradient.Shown = active;
        dolnyGradient.Shown = active;
    }
}
