using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Content;

/// <summary>The signs that lie on the grass under a player, painted in white so that their sprites colour them.</summary>
static class GroundMarks
{
    const int Size = 128;

    /// <summary>A bold ring: he may tackle. Its dark edge shows it on lines and snow.</summary>
    public static readonly Texture Tackler = Make(c =>
    {
        c.Fill(Arc(0, 360, 53, 19), new(40, 40, 40, 170));
        c.Fill(Arc(0, 360, 53, 13), Colour.White);
    });

    /// <summary>Four points that close in on him: he can be tackled.</summary>
    public static readonly Texture Tacklee = Make(c =>
    {
        c.Fill(Arc(0, 360, 40, 7), Colour.White);
        for (int i = 0; i < 4; i++)
        {
            c.Fill(
                new Outline()
                    .Add([new(Size / 2f - 11, 2), new(Size / 2f + 11, 2), new(Size / 2f, 20)])
                    .Transform(Matrix3x2.CreateRotation((i * 90 + 45) * Maths.ToRadians, new(Size / 2f))),
                Colour.White
            );
        }
    });

    public static readonly Texture Chevron = Make(c =>
        c.Fill(Shapes.Line([new(16, 84), new(Size / 2f, 40), new(Size - 16, 84)], 24), Colour.White)
    );

    /// <summary>Grows thinner to its point; its foot stands at the lower edge.</summary>
    public static readonly Texture Arrow = Make(c =>
    {
        c.Fill(new Outline().Add([new(52, 126), new(76, 126), new(72, 46), new(56, 46)]), Colour.White);
        c.Fill(new Outline().Add([new(30, 54), new(98, 54), new(64, 2)]), Colour.White);
    });

    public static readonly Texture SoftDisc = Make(c =>
        c.Spray(Shapes.Disc(Size / 2f, Size / 2f, 34), Colour.White, 11, 1)
    );

    /// <summary>Faint even at its darkest: real shadows lie beside it.</summary>
    public static readonly Texture Blob = Make(c =>
        c.Spray(Shapes.Disc(Size / 2f, Size / 2f, 40), Colour.White, 9, .42f)
    );

    static Outline Arc(float from, float to, float radius, float width)
    {
        var points = new List<Vector2>();
        for (float a = from; a <= to; a += 4)
        {
            points.Add(
                new Vector2(MathF.Cos(a * Maths.ToRadians), MathF.Sin(a * Maths.ToRadians)) * radius
                    + new Vector2(Size / 2f)
            );
        }
        return Shapes.Line(points, width);
    }

    static Texture Make(Action<Foundation.Painting.Raster> paint)
    {
        var canvas = new Foundation.Painting.Raster(Size, Size);
        paint(canvas);
        return new(Size, Size, canvas.Pixels) { Mipmaps = true };
    }

    /// <summary>A sprite that lies on the grass, its top ahead.</summary>
    public static SpriteRenderer Lay(
        Transform? under,
        string name,
        Texture texture,
        Colour colour,
        float size,
        float height,
        Vector3 place = default
    )
    {
        var mark = new SceneObject(name, under);
        mark.Transform.LocalPosition = place + new Vector3(0, height, 0);
        mark.Transform.LocalRotation = Maths.Turn(90, 0, 0);
        return mark.Add(
            new SpriteRenderer
            {
                Texture = texture,
                Colour = colour,
                Size = new(size),
                Order = DrawOrder.Marks,
                Enabled = false,
            }
        );
    }
}
