using Engine.Interface;

namespace Strikora.Stage;

/// <summary>What of the pitch the player sees: the main camera's picture, less what the interface lays over it.</summary>
sealed class Picture
{
    /// <summary>Through less one still sees what lies behind.</summary>
    const float Dense = .7f;

    readonly List<Area> covers = [];
    long frame = -1;

    /// <summary>The place lies in the camera's picture, whatever lies over it.</summary>
    public static bool Frames(Vector3 place) => Engine.Drawing.Camera.Main is { } camera && camera.Shows(place);

    /// <summary>The player can see the place.</summary>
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

    /// <summary>The place lies in the picture, but nobody can see it for what lies over it.</summary>
    public bool Hides(Vector3 place) => Frames(place) && !Shows(place);

    /// <summary>Whether so little shows through the element that it hides what it covers.</summary>
    public static bool IsDense(Element element) =>
        element.Hides(element.Area)
        || (element is Shape { Fill: var fill } && Alpha(fill) * element.Opacity >= Dense)
        || (
            element is Image { Kind: ImageKind.Cover, Sprite.Texture: not null, Colour.A: 255 }
            && element.Opacity >= Dense
        );

    /// <summary>In pixels of the window.</summary>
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
