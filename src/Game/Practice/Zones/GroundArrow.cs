using Engine.Drawing;

namespace Strikora.Practice;

/// <summary>
/// Chevrons on the grass that slide back and forth in their direction. Like a zone's outline, they are fully visible at an
/// alpha of 0.5.
/// </summary>
public sealed class GroundArrow : SpriteRenderer
{
    const float SlidePeriodSeconds = .8f;
    const float Height = .06f;

    float seconds;

    public override void Draw(View view)
    {
        var colour = Colour;
        Alpha = Maths.Clamp01(Alpha / PratciseCheckpoint.FullOutlineAlpha);
        base.Draw(view);
        Colour = colour;
    }

    protected override void OnUpdate()
    {
        seconds = (seconds + Time.Delta) % SlidePeriodSeconds;
        Transform.LocalPosition = new(0, Height, Maths.Sin(seconds / SlidePeriodSeconds * MathF.PI));
    }
}
