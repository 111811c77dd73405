using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A typeface and a font size. The styles are named after their use.</summary>
public readonly record struct TextStyle(TextRole Role, float Size)
{
    // Styles in slanted capitals.
    public static readonly TextStyle Banner = new(TextRole.Display, 112);
    public static readonly TextStyle Headline = new(TextRole.Display, 72);
    public static readonly TextStyle PanelTitle = new(TextRole.Display, 62);
    public static readonly TextStyle Title = new(TextRole.Display, 56);
    public static readonly TextStyle CardTitle = new(TextRole.Display, 44);
    public static readonly TextStyle SmallTitle = new(TextRole.Display, 34);

    // Styles for scores, prices and counters.
    public static readonly TextStyle HugeNumber = new(TextRole.Number, 76);
    public static readonly TextStyle LargeNumber = new(TextRole.Number, 58);
    public static readonly TextStyle Number = new(TextRole.Number, 44);
    public static readonly TextStyle RowNumber = new(TextRole.Number, 36);
    public static readonly TextStyle SmallNumber = new(TextRole.Number, 28);

    // Styles for rows, tabs and captions.
    public static readonly TextStyle LargeRow = new(TextRole.Label, 36);
    public static readonly TextStyle Subtitle = new(TextRole.Label, 34);
    public static readonly TextStyle Row = new(TextRole.Label, 32);
    public static readonly TextStyle SmallRow = new(TextRole.Label, 28);
    public static readonly TextStyle Note = new(TextRole.Label, 26);
    public static readonly TextStyle Caption = new(TextRole.Label, 24);

    // Styles for sentences.
    public static readonly TextStyle Body = new(TextRole.Text, 34);
    public static readonly TextStyle SmallBody = new(TextRole.Text, 28);

    public TextStyle InCapitals => this with { Role = Role with { IsAllCapitals = true } };

    /// <summary>Returns the same style with another font size, for a single text that needs it.</summary>
    public TextStyle WithSize(float size) => this with { Size = size };
}
