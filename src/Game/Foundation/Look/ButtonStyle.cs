using Engine.Drawing;

namespace Strikora.Foundation.Look;

/// <summary>The look of a button. Start from a named one and add what differs: <c>ButtonStyle.Small.With("home")</c>.</summary>
public sealed record ButtonStyle
{
    public static readonly ButtonStyle Dark = new();

    /// <summary>The harmless answer to a question.</summary>
    public static readonly ButtonStyle White = Bright(Colour.White);

    /// <summary>A side action, 64 to 76 high.</summary>
    public static readonly ButtonStyle Small = new() { Type = 34, IconSize = 34 };

    /// <summary>None makes a dark button.</summary>
    public Colour? Tint { get; init; }
    public float Type { get; init; } = 44;
    public string Icon { get; init; } = "";
    public float IconSize { get; init; } = 44;
    public bool IconLast { get; init; }
    public bool Shines { get; init; }

    public static ButtonStyle Bright(Colour tint) => new() { Tint = tint, Type = 60 };

    public ButtonStyle With(string icon) => this with { Icon = icon };

    /// <summary>The icon follows the text, as an arrow does.</summary>
    public ButtonStyle EndingWith(string icon) => this with { Icon = icon, IconLast = true };

    public ButtonStyle Sized(float type) => this with { Type = type };

    /// <summary>The one large button of a screen. It shines while it waits.</summary>
    public static ButtonStyle Primary(Colour tint) => Bright(tint) with { IconSize = 50, Shines = true };
}
