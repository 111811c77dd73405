using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A typeface and a font size. The styles are named after their use.</summary>
public readonly record struct TextStyle(Role Role, float Size)
{
    // Slanted capitals.
    public static readonly TextStyle Banner = new(Role.Display, 112);
    public static readonly TextStyle Headline = new(Role.Display, 72);
    public static readonly TextStyle PanelTitle = new(Role.Display, 62);
    public static readonly TextStyle Title = new(Role.Display, 56);
    public static readonly TextStyle CardTitle = new(Role.Display, 44);
    public static readonly TextStyle SmallTitle = new(Role.Display, 34);

    // Scores, prices and counters.
    public static readonly TextStyle HugeNumber = new(Role.Number, 76);
    public static readonly TextStyle LargeNumber = new(Role.Number, 58);
    public static readonly TextStyle Number = new(Role.Number, 44);
    public static readonly TextStyle RowNumber = new(Role.Number, 36);
    public static readonly TextStyle SmallNumber = new(Role.Number, 28);

    // Rows, tabs and captions.
    public static readonly TextStyle LargeRow = new(Role.Label, 36);
    public static readonly TextStyle Subtitle = new(Role.Label, 34);
    public static readonly TextStyle Row = new(Role.Label, 32);
    public static readonly TextStyle SmallRow = new(Role.Label, 28);
    public static readonly TextStyle Note = new(Role.Label, 26);
    public static readonly TextStyle Caption = new(Role.Label, 24);

    // Sentences.
    public static readonly TextStyle Body = new(Role.Text, 34);
    public static readonly TextStyle SmallBody = new(Role.Text, 28);

    public TextStyle InCapitals => this with { Role = Role with { Capitals = true } };

    /// <summary>Returns the same style with another font size, for a single text that needs it.</summary>
    public TextStyle Sized(float size) => this with { Size = size };
}
