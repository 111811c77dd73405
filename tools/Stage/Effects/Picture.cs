using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Tells which positions on the pitch the player can see: those in the main camera's picture that no element of the
/// interface covers.
/// </summary>
sealed class Picture
{
    /// <summary>Opacity (0 to 1) from which an element hides what lies behind it.</summary>
    const float Dense = .7f;

    readonly List<Area> covers = [];
    long frame = -1;

    /// <summary>Whether the position lies in the camera's picture, even if something covers it.</summary>
    public static bool Frames(Vector3 place) => Engine.Drawing.Camera.Main is { } camera && camera.Shows(place);

    /// <summary>Whether the player can see the position.</summary>
    public bool Shows(Vector3 place)
    {
        if (!Frames(place))
        {
            return false;
        }
        FindCovers();
        var pixel = Engine.Drawing.Camera.Main!.WorldToScreen(place);
        return !covers.Exists(cover => cover.Contains(new(pixel.X, pixel.Y)));
    }

    /// <summary>Whether the position lies in the picture, but an element of the interface covers it.</summary>
    public bool Hides(Vector3 place) => Frames(place) && !Shows(place);

    /// <summary>Whether the element is opaque enough to hide what it covers.</summary>
    public static bool IsDense(Element element) =>
        element.Hides(element.Area)
        || (element is Shape { Fill: var fill } && Alpha(fill) * element.Opacity >= Dense)
        || (
            element is Image { Kind: ImageKind.Cover, Sprite.Texture: not null, Colour.A: 255 }
            && element.Opacity >= Dense
        );

    /// <summary>The element's rectangle in pixels of the window.</summary>
    public static Area PixelsOf(Element element)
    {
        float scale = element.Canvas?.Scale ?? 1;
        var size = element.Size;
        var world = element.World;
        var first = Vector2.Transform(Vector2.Zero, world) * scale;
        var last = Vector2.Transform(size, world) * scale;
        return Area.Around((first + last) / 2, MathF.Abs(last.X - first.X), MathF.Abs(last.Y - first.Y));
    }

    static float Alpha(Fill fill) => Math.Min(fill.First.A, Math.Min(fill.Middle.A, fill.Last.A)) / 255f;

    void FindCovers()
    {
        if (frame == Time.Frame)
        {
            return;
        }
        frame = Time.Frame;
        covers.Clear();
        foreach (var canvas in Engine.Interface.Stage.Main.Canvases)
        {
            if (canvas.Visible)
            {
                FindCovers(canvas);
            }
        }
    }

    void FindCovers(Element element)
    {
        if (!element.Shown || element.Alpha == 0)
        {
            return;
        }
        if (IsDense(element))
        {
            covers.Add(PixelsOf(element));
        }
        foreach (var child in element.Children)
        {
            FindCovers(child);
        }
    }
}
