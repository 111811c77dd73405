using Engine.Drawing;

namespace Strikora.Content;

/// <summary>The round shadow under a goalkeeper, which shows how high above the grass the goalkeeper is.</summary>
static class KeeperShadow
{
    public static readonly Template Template = new(
        "Keeper shadow",
        root =>
        {
            root.Transform.LocalRotation = Maths.Rotation(90, 0, 0);
            root.Add(
                new SpriteRenderer
                {
                    Texture = GroundMarks.SoftShadow,
                    Colour = Colour.Black,
                    Size = new(2.6f),
                    Order = DrawOrder.GroundMarks,
                }
            );
            root.Add<FollowShadowGoalie>();
        }
    );
}
