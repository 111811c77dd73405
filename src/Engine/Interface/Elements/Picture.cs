using Engine.Drawing;

namespace Engine.Interface;

/// <summary>A large picture with a texture of its own. Covering, it fills its place and loses what sticks out.</summary>
public class Picture(Place place, Texture texture, bool cover = false, float radius = 0) : Element(place)
{
    public Texture Texture { get; set; } = texture;

    /// <summary>What to show of it, in shares of its size.</summary>
    public Area Part { get; set; } = new(0, 0, 1, 1);

    protected override void Draw(Brush brush)
    {
        var size = Size;
        var part = Part;
        if (cover)
        {
            Vector2 whole = new Vector2(Texture.Width, Texture.Height) * part.Size, share = size / whole;
            share *= part.Size / Math.Max(share.X, share.Y);
            part = Area.Around(part.Middle, share.X, share.Y);
        }
        brush.Picture(Texture, new(0, 0, size.X, size.Y), Colour.White, radius, 0, part);
    }
}
