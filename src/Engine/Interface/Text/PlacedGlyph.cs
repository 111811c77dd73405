using Engine.Drawing;

namespace Engine.Interface;

/// <summary>
/// A laid-out glyph. Pen is its origin on the baseline, and Index its character's position in the text without markup.
/// </summary>
public readonly record struct PlacedGlyph(
    int Index,
    int Character,
    Typeface Typeface,
    int GlyphIndex,
    float Size,
    Colour Colour,
    Vector2 Origin,
    float Advance
)
{
    public bool IsBlank => Character is ' ' or '\n' or '\u00a0' or '\u2009';
}
