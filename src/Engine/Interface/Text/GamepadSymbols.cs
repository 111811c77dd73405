namespace Engine.Interface;

/// <summary>
/// The symbols that some gamepads have on their buttons in place of letters. Fonts for text lack them, so every
/// <see cref="Typeface"/> draws them by these outlines. All lengths are fractions of the font size.
/// </summary>
static class GamepadSymbols
{
    public const float AdvanceWidth = .9f;

    const float LineWidth = .12f;

    /// <summary>Centre of the symbols: half the height of a capital above the baseline.</summary>
    static readonly Vector2 centre = new(AdvanceWidth / 2, -.357f);

    public static bool Contains(int character) => character is '✕' or '○' or '□' or '△';

    /// <summary>Returns a symbol's outline in pixels, like <see cref="Typeface.GlyphOutline"/>.</summary>
    public static Outline Draw(int character, float size)
    {
        var line = new Outline();
        Vector2 Point(float x, float y) => (centre + new Vector2(x, y)) * size;
        switch (character)
        {
            case '✕':
                line.MoveTo(Point(-.3f, -.3f));
                line.LineTo(Point(.3f, .3f));
                line.MoveTo(Point(-.3f, .3f));
                line.LineTo(Point(.3f, -.3f));
                break;
            case '○':
                line.AddDisc(Point(0, 0), .36f * size);
                break;
            case '□':
                line.Add(Point(-.31f, -.31f), Point(.31f, -.31f), Point(.31f, .31f), Point(-.31f, .31f));
                break;
            case '△':
                line.Add(Point(0, -.37f), Point(.38f, .28f), Point(-.38f, .28f));
                break;
        }
        return line.Stroke(LineWidth * size);
    }
}
