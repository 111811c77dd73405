using Engine.Drawing;

namespace Engine.Interface;

/// <summary>A text drawn as a sprite in the 3D world. Its font size is given in world units.</summary>
public sealed class WorldText : SpriteRenderer
{
    const float TypeSize = 96;

    readonly Paragraph paragraph = new()
    {
        Role = Role.Display,
        Type = TypeSize,
        Align = .5f,
    };
    float height = 1;
    bool stale = true;

    public string Text
    {
        get => paragraph.Text;
        set
        {
            stale |= value != paragraph.Text;
            paragraph.Text = value;
        }
    }
    public Role Role
    {
        get => paragraph.Role;
        set
        {
            stale |= value != paragraph.Role;
            paragraph.Role = value;
        }
    }
    public float Height
    {
        get => height;
        set
        {
            stale |= value != height;
            height = value;
        }
    }

    /// <summary>Colour of the glyphs alone. <see cref="SpriteRenderer.Colour"/> tints their outline too.</summary>
    public Colour Ink
    {
        get => paragraph.Colour;
        set
        {
            stale |= value != paragraph.Colour;
            paragraph.Colour = value;
        }
    }

    /// <summary>Width of the outline around the glyphs, for a font size of 96.</summary>
    public float Outline
    {
        get => paragraph.Outline;
        set
        {
            stale |= value != paragraph.Outline;
            paragraph.Outline = value;
        }
    }

    public Colour OutlineColour
    {
        get => paragraph.OutlineColour;
        set
        {
            stale |= value != paragraph.OutlineColour;
            paragraph.OutlineColour = value;
        }
    }

    public override void Draw(View view)
    {
        if (stale)
        {
            Write();
        }
        if (Texture != null)
        {
            base.Draw(view);
        }
    }

    void Write()
    {
        stale = false;
        Texture?.Dispose();
        Texture = null;
        if (Text.Trim() == "")
        {
            return;
        }
        var picture = TextPainter.Paint(paragraph, 1);
        Texture = picture.ToTexture();
        Size = new Vector2(picture.Width, picture.Height) * (height / TypeSize);
    }

    protected override void OnDestroyed() => Texture?.Dispose();
}
