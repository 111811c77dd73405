using Engine.Drawing;

namespace Engine.Interface;

/// <summary>Writes text into pictures without a graphics card: names on clothes, signs in the world.</summary>
public static class TextPainter
{
    /// <summary>The text as it is set, with its stroke and shadow and a little room round it.</summary>
    public static Bitmap Paint(Paragraph text, float pixelsPerUnit)
    {
        int margin = MarginOf(text, pixelsPerUnit);
        var size = text.Size * pixelsPerUnit;
        var picture = new Bitmap((int)MathF.Ceiling(size.X) + 2 * margin, (int)MathF.Ceiling(size.Y) + 2 * margin);
        if (text.ShadowColour.A > 0)
        {
            Write(picture, text, pixelsPerUnit, margin, text.ShadowOffset, text.Outline, text.ShadowColour);
        }
        if (text.Outline > 0)
        {
            Write(picture, text, pixelsPerUnit, margin, default, text.Outline, text.OutlineColour);
        }
        Write(picture, text, pixelsPerUnit, margin, default, 0, null);
        return picture;
    }

    static int MarginOf(Paragraph text, float pixelsPerUnit) =>
        2
        + (int)
            MathF.Ceiling(
                (text.Outline / 2 + Math.Max(MathF.Abs(text.ShadowOffset.X), MathF.Abs(text.ShadowOffset.Y)))
                    * pixelsPerUnit
            );

    static void Write(
        Bitmap picture,
        Paragraph text,
        float scale,
        int margin,
        Vector2 shift,
        float stroke,
        Colour? colour
    )
    {
        foreach (var letter in text.Letters)
        {
            if (letter.Blank)
            {
                continue;
            }
            var shape = letter.Face.Shape(letter.Glyph, letter.Size * scale);
            if (stroke > 0)
            {
                shape = shape.Stroke(stroke * scale);
            }
            var at = (letter.Pen + shift) * scale + new Vector2(margin);
            picture.Paint(
                new Mask(picture.Width, picture.Height).Add(shape.Transform(Matrix3x2.CreateTranslation(at))),
                colour ?? letter.Colour
            );
        }
    }
}
