using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>The shadow below a round flag. Without it, a white flag would be invisible on a white background.</summary>
public sealed class FlagShadow(Place place) : Element(place)
{
    public const float DefaultOpacity = 150 / 255f;

    public static void Draw(Brush brush, Rect flag, float alpha = DefaultOpacity) =>
        brush.Shadow(flag.Move(0, flag.Height / 22), Colours.Night.ScaleAlpha(alpha), 8, flag.Width / 2);

    protected override void Draw(Brush brush) => Draw(brush, new(0, 0, Size.X, Size.Y));
}
