using Engine.Drawing;

namespace Strikora.Content;

/// <summary>The blob under a goalkeeper: it tells how high he flies.</summary>
static class KeeperShadow
{
    public static readonly Template Template = new("Keeper shadow", root =>
    {
        root.Transform.LocalRotation = Maths.Turn(90, 0, 0);
        root.Add<SpriteRenderer>(s => (s.Texture, s.Colour, s.Size, s.Order) = (GroundMarks.Blob, Colour.Black, new(2.6f), DrawOrder.Marks));
        root.Add<FollowShadowGoalie>();
    });
}
