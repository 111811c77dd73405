namespace Engine.Interface;

/// <summary>
/// Every text and named picture that the visible canvases would draw now, found by painting them with a brush that
/// draws nothing. Tests and tools read the screen this way, with or without a window.
/// </summary>
public sealed class ScreenSnapshot
{
    /// <summary>A text or the name of a picture, the element that draws it, and its rectangle in pixels.</summary>
    public sealed record Item(string Content, Element Element, Rect PixelRect, bool TextFits = true);

    readonly List<Item> texts = [];
    readonly List<Item> pictures = [];
    readonly List<Element> elements = [];

    ScreenSnapshot() { }

    // All three lists are ordered from the lowest element to the highest.
    public IReadOnlyList<Item> Texts => texts;
    public IReadOnlyList<Item> Pictures => pictures;
    public IReadOnlyList<Element> Elements => elements;

    public static ScreenSnapshot Take()
    {
        var survey = new ScreenSnapshot();
        var brush = new Brush(survey);
        brush.Begin(Device.ScreenSize);
        foreach (var canvas in Stage.Main.Canvases.Where(canvas => canvas.Visible).ToArray())
        {
            canvas.FitToWindow(Device.ScreenSize.X, Device.ScreenSize.Y);
            brush.SetPixelsPerUnit(canvas.PixelsPerUnit);
            canvas.Paint(brush);
        }
        return survey;
    }

    internal void AddElement(Element element) => elements.Add(element);

    internal void AddText(Paragraph text, Vector2 corner, Matrix3x2 toPixels)
    {
        if (text.Text == "")
        {
            return;
        }
        var element = elements[^1];
        bool fits = text.Fits && element is not IShowsText { TextFits: false };
        var area = new Rect(corner.X, corner.Y, text.Size.X, text.Size.Y);
        texts.Add(new(text.Text, element, InPixels(area, toPixels), fits));
    }

    internal void AddPicture(string name, Rect area, Matrix3x2 toPixels)
    {
        if (name != "")
        {
            pictures.Add(new(name, elements[^1], InPixels(area, toPixels)));
        }
    }

    static Rect InPixels(Rect area, Matrix3x2 toPixels)
    {
        var first = Vector2.Transform(new(area.X, area.Y), toPixels);
        var second = Vector2.Transform(new(area.Right, area.Bottom), toPixels);
        var size = Vector2.Abs(second - first);
        return Rect.CentredAt((first + second) / 2, size.X, size.Y);
    }
}
