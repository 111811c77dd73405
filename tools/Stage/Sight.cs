using Engine.Interface;

namespace Strikora.Stage;

/// <summary>Finds on the screen what a player would read.</summary>
static class Sight
{
    static IEnumerable<(Canvas Canvas, Element Element)> Seen =>
        from canvas in Engine.Interface.Stage.Main.Canvases
        where canvas.Visible
        from element in In(canvas)
        select (canvas, element);

    static IEnumerable<Element> In(Element element) =>
        !element.Shown || element.Alpha == 0 ? [] : element.Children.SelectMany(In).Prepend(element);

    static bool Says(Element element, string text) =>
        element is IShowsText { Text: var said } && said.Equals(text, StringComparison.OrdinalIgnoreCase);

    public static bool Shows(string text) => Seen.Any(s => Says(s.Element, text));

    /// <summary>Where to tap it; none while nothing of this name can be pressed.</summary>
    public static Vector2? ButtonThatSays(string text)
    {
        foreach (var (canvas, element) in Seen)
        {
            if (!Says(element, text))
            {
                continue;
            }
            var place = Vector2.Transform(element.Size / 2, element.World) * canvas.Scale;
            if (
                Engine.Interface.Stage.Main.Find(place) is Pressable { Enabled: true, Locked: false } hit
                && (hit == element || IsIn(element, hit))
            )
            {
                return place;
            }
        }
        return null;
    }

    static bool IsIn(Element element, Element holder) =>
        element.Parent is { } parent && (parent == holder || IsIn(parent, holder));
}
