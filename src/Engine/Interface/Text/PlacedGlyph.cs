namespace Engine.Interface;

/// <summary>
/// A laid-out glyph. <c>Origin</c> lies on the baseline. <c>Index</c> is the character's position in the text without
/// markup.
/// </summary>
public readonly record struct PlacedGlyph(
    int Index,
    int Character,
    Typeface Typeface,
    int GlyphIndex,
    float Size,
    Colour Colour,
    Vector2 Origin,
    float AdvanceWidth
)
{
    public bool IsBlank => Character is ' ' or '\n' or '\u00a0' or '\u2009';
}
