using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>Adds texts and buttons to anything that hangs in a <see cref="ScreenCanvas"/>.</summary>
public static class ScreenParts
{
    /// <summary>An empty label that its window fills. With <paramref name="lines"/> 0 it takes as many as its height holds.</summary>
    public static Label AddLabel(
        this Element parent,
        Place place,
        TextStyle style,
        float align = TextAlign.Left,
        Colour? colour = null,
        int lines = 1
    ) =>
        parent.Add(
            new Label(place, style.Role, style.Size, "", align) { Colour = colour ?? Colour.White, MostLines = lines }
        );

    /// <summary>A label that shows a key's text in the player's language.</summary>
    public static Label AddText(
        this Element parent,
        Place place,
        string key,
        TextStyle style,
        float align = TextAlign.Left,
        Colour? colour = null,
        int lines = 1
    ) => ScreenCanvas.OwnerOf(parent).Localize(parent.AddLabel(place, style, align, colour, lines), key);

    /// <summary>A button with a key's text. The key is empty where the window writes the text or an icon stands alone.</summary>
    public static Button AddButton(this Element parent, Place place, string key, ButtonStyle style, Action press)
    {
        var button = parent.Add(
            new Button(place, "", style.Tint, style.Type)
            {
                Icon = style.Icon,
                IconSize = style.IconSize,
                IconLast = style.IconLast,
                Shines = style.Shines,
            }
        );
        button.Clicked += press;
        return key == "" ? button : ScreenCanvas.OwnerOf(parent).Localize(button, key);
    }

    /// <summary>A button that calls the screen's own window, which is made after its buttons: <c>(Shop shop) => shop.Close()</c>.</summary>
    public static Button AddButton<TWindow>(
        this Element parent,
        Place place,
        string key,
        ButtonStyle style,
        Action<TWindow> press
    )
        where TWindow : class => parent.AddButton(place, key, style, parent.ToWindow(press));

    public static Button AddIconButton(
        this Element parent,
        Place place,
        string icon,
        float iconSize,
        Action press,
        Colour? tint = null
    )
    {
        var button = parent.Add(Button.OfIcon(place, icon, iconSize, tint));
        button.Clicked += press;
        return button;
    }

    /// <summary>Makes an action that calls a component of the screen's object, which need not be there yet.</summary>
    public static Action ToWindow<TWindow>(this Element element, Action<TWindow> call)
        where TWindow : class
    {
        var owner = ScreenCanvas.OwnerOf(element);
        return () =>
            call(
                owner.Get<TWindow>()
                    ?? throw new InvalidOperationException($"\"{owner.Name}\" has no {typeof(TWindow).Name}.")
            );
    }

    /// <summary>Starts an element hidden, for use in an object initialiser.</summary>
    public static T Hidden<T>(this T element)
        where T : Element
    {
        element.Shown = false;
        return element;
    }
}
