using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>Converts a line of text into one outline. The text begins at x = 0 and stands on y = 0.</summary>
static class TextOutline
{
    public static Outline Set(Typeface face, string text, float size, out float width)
    {
        var line = new Outline();
        width = 0;
        int last = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            int glyph = face.GlyphIndex(rune.Value);
            if (last != 0)
            {
                width += face.Kerning(last, glyph) * size;
            }
            var place = new Vector2(width, 0);
            foreach (var loop in face.GlyphOutline(glyph, size).Loops)
            {
                line.Add(loop.Select(p => p + place));
            }
            width += face.AdvanceWidth(glyph) * size;
            last = glyph;
        }
        return line;
    }
}
