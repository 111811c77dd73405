using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Content;

/// <summary>The marks that lie on the grass under a player, painted in white so that their sprites colour them.</summary>
static class GroundMarks
{
    const int Size = 128;

    /// <summary>A bold ring: he may tackle. Its dark edge shows it on lines and snow.</summary>
    public static readonly Texture Tackler = Make(canvas =>
    {
        canvas.Fill(Arc(from: 0, to: 360, radius: 53, width: 19), new(40, 40, 40, 170));
        canvas.Fill(Arc(from: 0, to: 360, radius: 53, width: 13), Colour.White);
    });

    /// <summary>Four points that close in on him: he can be tackled.</summary>
    public static readonly Texture Tacklee = Make(canvas =>
    {
        canvas.Fill(Arc(from: 0, to: 360, radius: 40, width: 7), Colour.White);
        for (int i = 0; i < 4; i++)
        {
            canvas.Fill(
                new Outline()
                    .Add([new(Size / 2f - 11, 2), new(Size / 2f + 11, 2), new(Size / 2f, 20)])
                    .Transform(Matrix3x2.CreateRotation((i * 90 + 45) * Maths.ToRadians, new(Size / 2f))),
                Colour.White
            );
        }
    });

    /// <summary>A filled head: an open one, seen at an angle, looks like a letter.</summary>
    public static readonly Texture Chevron = Make(canvas =>
    {
        var head = new Outline().Add(new(14, 96), new(Size / 2f, 32), new(Size - 14, 96), new(Size / 2f, 80));
        canvas.Fill(head.Stroke(14), new(40, 40, 40, 170));
        canvas.Fill(head, Colour.White);
    });

    /// <summary>Faint even at its darkest: real shadows lie beside it.</summary>
    public static readonly Texture Blob = Make(canvas =>
        canvas.Spray(Shapes.Disc(Size / 2f, Size / 2f, 40), Colour.White, blur: 9, strength: .42f)
    );

    static Outline Arc(float from, float to, float radius, float width)
    {
        var points = new List<Vector2>();
        for (float angle = from; angle <= to; angle += 4)
        {
            points.Add(
                new Vector2(MathF.Cos(angle * Maths.ToRadians), MathF.Sin(angle * Maths.ToRadians)) * radius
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
