using Engine.Drawing;

namespace Engine.Interface;

/// <summary>
/// What an image shows: a picture by its name (an icon, or one that the game paints), or a texture. <c>TextureRect</c> is
/// the visible part of the texture, as fractions of its size. Named pictures are square, and always as sharp as the screen.
/// </summary>
public sealed record Sprite(string Name, Texture? Texture = null, Rect TextureRect = default)
{
    public static implicit operator Sprite(string name) => new(name);

    public static implicit operator Sprite(Texture texture) => new("", texture, new(0, 0, 1, 1));

    /// <summary>Width divided by height.</summary>
    public float Aspect =>
        Texture == null ? 1 : Texture.Width * TextureRect.Width / (Texture.Height * TextureRect.Height);
}
