using Engine.Drawing;

namespace Engine.Interface;

/// <summary>A text drawn as a sprite in the 3D world. Its font size is given in world units.</summary>
public sealed class WorldText : SpriteRenderer
{
    const float FontSize = 96;

    readonly Paragraph paragraph = new()
    {
        Role = TextRole.Display,
        FontSize = FontSize,
        HorizontalAlign = .5f,
    };
    float height = 1;
    bool needsRedraw = true;

    public string Text
    {
        get => paragraph.Text;
        set
        {
            needsRedraw |= value != paragraph.Text;
            paragraph.Text = value;
        }
    }
    public TextRole Role
    {
        get => paragraph.Role;
        set
        {
            needsRedraw |= value != paragraph.Role;
            paragraph.Role = value;
        }
    }
    public float Height
    {
        get => height;
        set
        {
            needsRedraw |= value != height;
            height = value;
        }
    }

    /// <summary>Colour of the glyphs alone. <see cref="SpriteRenderer.Colour"/> tints their outline too.</summary>
    public Colour TextColour
    {
        get => paragraph.Colour;
        set
        {
            needsRedraw |= value != paragraph.Colour;
            paragraph.Colour = value;
        }
    }

    /// <summary>Width of the outline around the glyphs, for a font size of 96.</summary>
    public float OutlineWidth
    {
        get => paragraph.OutlineWidth;
        set
        {
            needsRedraw |= value != paragraph.OutlineWidth;
            paragraph.OutlineWidth = value;
        }
    }

    public Colour OutlineColour
    {
        get => paragraph.OutlineColour;
        set
        {
            needsRedraw |= value != paragraph.OutlineColour;
            paragraph.OutlineColour = value;
        }
    }

    public override void Draw(View view)
    {
        if (needsRedraw)
        {
            Redraw();
        }
        if (Texture != null)
        {
            base.Draw(view);
        }
    }

    void Redraw()
    {
        needsRedraw = false;
        Texture?.Dispose();
        Texture = null;
        if (Text.Trim() == "")
        {
            return;
        }
        var picture = TextPainter.Paint(paragraph, 1);
        Texture = picture.ToTexture();
        Size = new Vector2(picture.Width, picture.Height) * (height / FontSize);
    }

    protected override void OnDestroyed() => Texture?.Dispose();
}
