using Engine.Drawing;

namespace Strikora.Foundation.Look;

/// <summary>
/// The appearance of a button. Start from a predefined style and change what differs:
/// <c>ButtonStyle.Small.WithIcon("home")</c>.
/// </summary>
public sealed record ButtonStyle
{
    public static readonly ButtonStyle Dark = new();

    /// <summary>For the harmless answer to a question, such as "No".</summary>
    public static readonly ButtonStyle White = Bright(Colour.White);

    /// <summary>For less important actions. Such buttons are 64 to 76 canvas units high.</summary>
    public static readonly ButtonStyle Small = new() { Type = 34, IconSize = 34 };

    /// <summary>Background colour of the button. Null makes a dark button.</summary>
    public Colour? Tint { get; init; }
    public float Type { get; init; } = 44;
    public string Icon { get; init; } = "";
    public float IconSize { get; init; } = 44;
    public bool IconLast { get; init; }
    public bool Shines { get; init; }

    public static ButtonStyle Bright(Colour tint) => new() { Tint = tint, Type = 60 };

    public ButtonStyle With(string icon) => this with { Icon = icon };

    /// <summary>Adds an icon after the text, such as an arrow.</summary>
    public ButtonStyle EndingWith(string icon) => this with { Icon = icon, IconLast = true };

    public ButtonStyle Sized(float type) => this with { Type = type };

    /// <summary>For the one large button of a screen. A band of light crosses it every few seconds.</summary>
    public static ButtonStyle Primary(Colour tint) => Bright(tint) with { IconSize = 50, Shines = true };
}
