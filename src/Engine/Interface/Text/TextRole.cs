namespace Engine.Interface;

/// <summary>The purpose of a text, which decides its typeface, its line height and whether it is in capitals.</summary>
public sealed record TextRole(Typeface Typeface, Typeface BoldTypeface, bool IsAllCapitals, float LineHeight)
{
    static readonly Typeface semiBold = new("SemiCondensed-SemiBold");
    static readonly Typeface bold = new("SemiCondensed-Bold");
    static readonly Typeface extraBold = new("SemiCondensed-ExtraBold");
    static readonly Typeface number = new("Condensed-ExtraBold");
    static readonly Typeface display = new("Condensed-ExtraBoldItalic");

    /// <summary>For titles, buttons and team names.</summary>
    public static readonly TextRole Display = new(display, display, IsAllCapitals: true, 1);

    /// <summary>For scores, prices and counters.</summary>
    public static readonly TextRole Number = new(number, number, IsAllCapitals: false, 1);

    /// <summary>For rows, tabs and captions.</summary>
    public static readonly TextRole Label = new(bold, extraBold, IsAllCapitals: false, 1.1f);

    /// <summary>For sentences.</summary>
    public static readonly TextRole Text = new(semiBold, extraBold, IsAllCapitals: false, 1.35f);
}
