using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// Finds what a player can see on the screen by its name, which is a text key, a visible text or the name of a picture.
/// </summary>
public static class VisibleScreen
{
    /// <summary>
    /// Number of similar buttons in a row, such as teams or letters, up to which all are listed. Of a longer row, only
    /// the first, second and last are.
    /// </summary>
    const int MaxListedButtonsPerRow = 7;

    /// <summary>All visible texts, from the lowest canvas to the highest.</summary>
    public static string[] Texts => [.. ScreenSnapshot.Take().Texts.Select(text => text.Content)];

    /// <summary>Lists what is on the screen, for the error message of a failed wait.</summary>
    public static string Description
    {
        get
        {
            var survey = ScreenSnapshot.Take();
            var texts = survey.Texts.Select(text => $"\"{text.Content}\"").Distinct();
            var icons = survey
                .Pictures.Where(picture =>
                    FindEnclosingButton(picture.Element) is { } button && CanReceiveInput(button)
                )
                .Select(picture => picture.Content)
                .Distinct();
            return $"Scene {Scenes.Active.Name} shows: {string.Join(", ", texts)}. Icons on buttons: {string.Join(", ", icons)}.";
        }
    }

    public static bool Shows(string name) => FindByName(name).Any();

    /// <summary>The texts within one element, such as a row of a table.</summary>
    public static string[] TextsIn(Element holder) =>
        [
            .. ScreenSnapshot
                .Take()
                .Texts.Where(text => SelfAndParents(text.Element).Contains(holder))
                .Select(text => text.Content),
        ];

    /// <summary>
    /// The topmost button of this name that is neither locked nor covered by a popup. It may need scrolling to become
    /// visible.
    /// </summary>
    public static Pressable? FindButton(string name) =>
        FindByName(name)
            .Select(item => FindEnclosingButton(item.Element))
            .OfType<Pressable>()
            .Where(button => button is { Enabled: true, Locked: false } && CanReceiveInput(button))
            .LastOrDefault(button => FindClickablePixel(button) != null || FindScrollContainer(button) != null);

    /// <summary>The buttons that can be pressed now. Of a long row of similar buttons, only three are listed.</summary>
    public static IEnumerable<Pressable> PressableButtons =>
        ScreenSnapshot
            .Take()
            .Elements.OfType<Pressable>()
            .Distinct()
            .Where(button => FindClickablePixel(button) != null)
            .GroupBy(button => (button.GetType(), button.Parent))
            .SelectMany(row =>
                row.Count() > MaxListedButtonsPerRow ? [row.First(), row.ElementAt(1), row.Last()] : row.ToArray()
            );

    /// <summary>Describes a button by its type, its texts and its pictures.</summary>
    public static string DescribeButton(Pressable button)
    {
        var pictures = ScreenSnapshot.Take().Pictures.Where(one => one.Element == button).Select(one => one.Content);
        return string.Join(' ', TextsIn(button).Concat(pictures).Prepend(button.GetType().Name));
    }

    /// <summary>A position in pixels at which a click reaches the element, or null.</summary>
    public static Vector2? FindClickablePixel(Element element)
    {
        Vector2[] fractions = [new(.5f, .5f), new(.25f, .5f), new(.75f, .5f), new(.5f, .2f), new(.5f, .8f)];
        var window = new Rect(0, 0, Device.ScreenSize.X, Device.ScreenSize.Y);
        foreach (var fraction in fractions)
        {
            var point = PixelAt(element, fraction);
            if (window.Contains(point) && Stage.Main.HitTest(point) == element)
            {
                return point;
            }
        }
        return null;
    }

    public static Vector2 CentrePixelOf(Element element) => PixelAt(element, new(.5f));

    /// <summary>The scrollable list or map that contains the element, or null.</summary>
    internal static Element? FindScrollContainer(Element element) =>
        SelfAndParents(element).FirstOrDefault(one => one is IScrollContainer);

    /// <summary>Whether the element is visible and accepts input, and no modal canvas lies above it.</summary>
    internal static bool CanReceiveInput(Element element) =>
        element is { Visible: true, Canvas: { TakesInput: true } canvas }
        && Stage.Main.Canvases.Contains(canvas)
        && !Stage
            .Main.Canvases.SkipWhile(one => one != canvas)
            .Skip(1)
            .Any(above => above is { Visible: true, TakesInput: true, Modal: true });

    static Vector2 PixelAt(Element element, Vector2 fraction) =>
        Vector2.Transform(element.Size * fraction, element.LocalToCanvas) * (element.Canvas?.PixelsPerUnit ?? 1);

    /// <summary>
    /// All pictures and texts of this name. Pictures come first, because callers take the last match and should prefer
    /// texts.
    /// </summary>
    static IEnumerable<ScreenSnapshot.Item> FindByName(string name)
    {
        var survey = ScreenSnapshot.Take();
        string text = Loc.KeyFound(name) ? Loc.Get(name) : name;
        return survey
            .Pictures.Where(picture => picture.Content == name)
            .Concat(survey.Texts.Where(one => one.Content.Equals(text, StringComparison.OrdinalIgnoreCase)));
    }

    static Pressable? FindEnclosingButton(Element element) =>
        SelfAndParents(element).OfType<Pressable>().FirstOrDefault();

    static IEnumerable<Element> SelfAndParents(Element element)
    {
        for (var one = element; one != null; one = one.Parent)
        {
            yield return one;
        }
    }
}
