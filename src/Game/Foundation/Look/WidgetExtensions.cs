using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>Adds texts and buttons to any element of a <see cref="ScreenCanvas"/>.</summary>
public static class WidgetExtensions
{
    /// <summary>
    /// Adds an empty label, whose text the window sets later. If <paramref name="lines"/> is 0, the label has as many
    /// lines as fit into its height.
    /// </summary>
    public static Label AddLabel(
        this Element parent,
        Place place,
        TextStyle style,
        float align = TextAlign.Left,
        Colour? colour = null,
        int lines = 1
    ) =>
        parent.Add(
            new Label(place, style.Role, style.Size, "", align) { Colour = colour ?? Colour.White, MaxLines = lines }
        );

    /// <summary>Adds a label that shows the text of a key in the player's language.</summary>
    public static Label AddText(
        this Element parent,
        Place place,
        string key,
        TextStyle style,
        float align = TextAlign.Left,
        Colour? colour = null,
        int lines = 1
    ) => ScreenCanvas.OwnerOf(parent).Localize(parent.AddLabel(place, style, align, colour, lines), key);

    /// <summary>
    /// Adds a button that shows the text of a key. The key is empty if the window sets the text, or if the button has
    /// only an icon.
    /// </summary>
    public static Button AddButton(this Element parent, Place place, string key, ButtonStyle style, Action press)
    {
        var button = parent.Add(
            new Button(place, "", style.Tint, style.FontSize)
            {
                Icon = style.Icon,
                IconSize = style.IconSize,
                IsIconAfterText = style.IsIconAfterText,
                HasShine = style.HasShine,
            }
        );
        button.Clicked += press;
        return key == "" ? button : ScreenCanvas.OwnerOf(parent).Localize(button, key);
    }

    /// <summary>
    /// Adds a button that calls a method of the screen's window: <c>(Shop shop) => shop.Close()</c>. The window may be
    /// created after the button.
    /// </summary>
    public static Button AddButton<TWindow>(
        this Element parent,
        Place place,
        string key,
        ButtonStyle style,
        Action<TWindow> press
    )
        where TWindow : class => parent.AddButton(place, key, style, parent.MakeWindowAction(press));

    public static Button AddIconButton(
        this Element parent,
        Place place,
        string icon,
        float iconSize,
        Action press,
        Colour? tint = null
    )
    {
        var button = parent.Add(Button.CreateIconButton(place, icon, iconSize, tint));
        button.Clicked += press;
        return button;
    }

    /// <summary>Creates an action that calls a component of the screen's object. The component may be added later.</summary>
    public static Action MakeWindowAction<TWindow>(this Element element, Action<TWindow> call)
        where TWindow : class
    {
        var owner = ScreenCanvas.OwnerOf(element);
        return () =>
            call(
                owner.Get<TWindow>()
                    ?? throw new InvalidOperationException($"\"{owner.Name}\" has no {typeof(TWindow).Name}.")
            );
    }

    /// <summary>Hides an element and returns it, so that a layout can create a hidden element in one expression.</summary>
    public static T Hidden<T>(this T element)
        where T : Element
    {
        element.Shown = false;
        return element;
    }
}
