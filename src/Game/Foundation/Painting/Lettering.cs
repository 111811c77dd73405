using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>A line of a typeface's letters as one shape, from 0 to the right, standing on the height 0.</summary>
static class Lettering
{
    public static Outline Set(Typeface face, string text, float size, out float width)
    {
        var line = new Outline();
        width = 0;
        int last = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            int glyph = face.Glyph(rune.Value);
            if (last != 0)
            {
                width += face.Kerning(last, glyph) * size;
            }
            var place = new Vector2(width, 0);
            foreach (var loop in face.Shape(glyph, size).Loops)
            {
                line.Add(loop.Select(p => p + place));
            }
            width += face.Advance(glyph) * size;
            last = glyph;
        }
        return line;
    }
}
