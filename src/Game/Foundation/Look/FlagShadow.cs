using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>The shadow below a round flag. Without it a white flag vanishes on a white ground.</summary>
public static class FlagShadow
{
    public const float Alpha = 150 / 255f;

    public static void Draw(Brush brush, Area flag, float alpha = Alpha) =>
        brush.Shadow(flag.Move(0, flag.Height / 22), Colours.Night.Fade(alpha), 8, flag.Width / 2);
}
