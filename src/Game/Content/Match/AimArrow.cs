using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Foundation.Painting;

namespace Strikora.Content;

/// <summary>The arrow that aims a set piece, with its shadow on the grass and the line along which the ball will go.</summary>
static class AimArrow
{
    const float ArrowLength = 9;
    const float Width = 2.2f;
    const float DistanceFromBall = 1.2f;
    const int TextureWidth = 128;
    const int TextureHeight = 384;
    const float RimWidth = 16;
    const float InnerAlpha = .25f;

    // Size in units before `PenaltyArrow` scales the shadow to 2.5 times its width and 2 to 3 times its length.
    const float ShadowWidth = Width / 2.5f;
    const float ShadowLength = ArrowLength / 2.8f;

    static readonly Texture solidTexture = FadeTowardsFoot(PaintArrow(edgeWidth: 7));
    static readonly Texture hollowTexture = FadeTowardsFoot(MakeHollow(PaintArrow(edgeWidth: 6)));
    static readonly Texture shadowTexture = FadeTowardsFoot(
        Paint(canvas => canvas.Spray(ArrowOutline(inset: 4), Colour.Black, 5, .45f))
    );

    static Texture Paint(Action<Raster> paint) => Raster.Paint(TextureWidth, TextureHeight, paint);

    static Texture PaintArrow(float edgeWidth) =>
        Paint(canvas =>
        {
            canvas.Fill(ArrowOutline(inset: 0), Colours.DarkBlue);
            canvas.Fill(ArrowOutline(edgeWidth), Colours.QuickMatch);
        });

    /// <summary>Makes the inside of the arrow almost transparent, so that mainly its rim is visible.</summary>
    static Texture MakeHollow(Texture arrow)
    {
        var inside = Paint(canvas => canvas.Fill(ArrowOutline(RimWidth), Colour.White));
        for (int alpha = 3; alpha < arrow.Pixels.Length; alpha += 4)
        {
            arrow.Pixels[alpha] = (byte)(arrow.Pixels[alpha] * Maths.Lerp(1, InnerAlpha, inside.Pixels[alpha] / 255f));
        }
        return arrow;
    }

    /// <summary>Fades the arrow out towards its foot, so that it does not hide the taker.</summary>
    static Texture FadeTowardsFoot(Texture arrow)
    {
        for (int i = 0; i < arrow.Pixels.Length; i += 4)
        {
            arrow.Pixels[i + 3] = (byte)(
                arrow.Pixels[i + 3] * Math.Clamp(1.05f - i / (float)arrow.Pixels.Length, 0, .9f)
            );
        }
        return arrow;
    }

    /// <summary>An arrow that is broad at the ball and slim below its head.</summary>
    static Outline ArrowOutline(float inset) =>
        new Outline().Add([
            new(30 + inset, 380 - inset),
            new(98 - inset, 380 - inset),
            new(84 - inset, 130 + inset),
            new(124 - 1.8f * inset, 130 - .4f * inset),
            new(64, 6 + 1.8f * inset),
            new(4 + 1.8f * inset, 130 - .4f * inset),
            new(44 + inset, 130 + inset),
        ]);

    /// <param name="isHollow">
    /// Whether to use the hollow arrow, for small targets that a well-aimed solid arrow would hide.
    /// </param>
    public static PenaltyArrow Create(bool isHollow)
    {
        var place = new SceneObject("Aim arrow");
        var line = CreateLine("Aim line", Colour.White.ScaleAlpha(.75f), width: .5f);
        var (arrow, arrowSprite) = AddRotatablePicture(
            place.Transform,
            "arrow",
            isHollow ? hollowTexture : solidTexture,
            new(Width, ArrowLength),
            height: 0,
            // Things that are drawn later would be invisible behind the arrow's transparent corners, so the arrow is drawn
            // last.
            DrawOrder.FloatingObjects + 2
        );
        var (shadow, shadowSprite) = AddRotatablePicture(
            place.Transform,
            "shadow",
            shadowTexture,
            new(ShadowWidth, ShadowLength),
            .03f - Core.BallZeroY,
            DrawOrder.GroundMarks
        );
        var penaltyArrow = place.Add(
            new PenaltyArrow
            {
                arrow = arrow,
                arrowSprite = arrowSprite,
                arrowShadow = shadow,
                arrowShadowSprite = shadowSprite,
                aimLine = line,
                pictureLength = ArrowLength,
            }
        );
        penaltyArrow.Hide();
        return penaltyArrow;
    }

    /// <summary>
    /// Adds a picture that points along x, on a pivot that can be rotated. When the picture is scaled, its foot stays in
    /// place.
    /// </summary>
    static (Transform Pivot, Transform Graphic) AddRotatablePicture(
        Transform place,
        string name,
        Texture texture,
        Vector2 size,
        float height,
        int order
    )
    {
        var pivot = new SceneObject(name, place).Transform;
        pivot.LocalPosition = new(0, height, 0);
        var graphic = new SceneObject("graphic", pivot).Transform;
        graphic.LocalPosition = new(DistanceFromBall, 0, 0);
        graphic.LocalRotation = Maths.Rotation(90, 90, 0);
        var sprite = new SceneObject("picture", graphic);
        sprite.Transform.LocalPosition = new(0, size.Y / 2, 0);
        sprite.Add(
            new SpriteRenderer
            {
                Texture = texture,
                Size = size,
                Order = order,
            }
        );
        return (pivot, graphic);
    }

    /// <summary>Creates a line over the grass that fades out towards one end.</summary>
    public static TackleLine CreateLine(string name, Colour colour, float width)
    {
        var holder = new SceneObject(name);
        var line = holder.Add(
            new LineRenderer
            {
                StartColour = colour.ScaleAlpha(0),
                EndColour = colour,
                Width = width,
                Enabled = false,
            }
        );
        return holder.Add(new TackleLine { line = line });
    }
}
