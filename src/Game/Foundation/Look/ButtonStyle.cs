namespace Strikora.Foundation.Look;

/// <summary>
/// The appearance of a button. Start from a predefined style and change what differs:
/// <c>ButtonStyle.Small.WithIcon("home")</c>.
/// </summary>
public sealed record ButtonStyle
{
    public static readonly ButtonStyle Dark = new();

    /// <summary>Style for the harmless answer to a question, such as "No".</summary>
    public static readonly ButtonStyle White = Bright(Colour.White);

    /// <summary>Style for less important actions. Such buttons are 64 to 76 canvas units high.</summary>
    public static readonly ButtonStyle Small = new() { FontSize = 34, IconSize = 34 };

    /// <summary>Background colour of the button. Null makes a dark button.</summary>
    public Colour? Tint { get; init; }
    public float FontSize { get; init; } = 44;
    public string Icon { get; init; } = "";
    public float IconSize { get; init; } = 44;
    public bool IsIconAfterText { get; init; }
    public bool HasShine { get; init; }

    public static ButtonStyle Bright(Colour tint) => new() { Tint = tint, FontSize = 60 };

    public ButtonStyle WithIcon(string icon) => this with { Icon = icon };

    /// <summary>Adds an icon after the text, such as an arrow.</summary>
    public ButtonStyle WithIconAfterText(string icon) => this with { Icon = icon, IsIconAfterText = true };

    public ButtonStyle WithFontSize(float fontSize) => this with { FontSize = fontSize };

    /// <summary>Style for the main button of a screen. A band of light crosses it every few seconds.</summary>
    public static ButtonStyle Primary(Colour tint) => Bright(tint) with { IconSize = 50, HasShine = true };
}
