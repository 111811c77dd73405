using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Tells which positions on the pitch the user can see: those in the main camera's picture that no element of the interface
/// covers.
/// </summary>
sealed class PitchVisibility
{
    /// <summary>Opacity (0 to 1) from which an element hides what lies behind it.</summary>
    const float MinHidingOpacity = .7f;

    readonly List<Rect> coveredRectangles = [];
    long frame = -1;

    /// <summary>Whether the position lies in the camera's picture, even if something covers it.</summary>
    public static bool IsInPicture(Vector3 position) =>
        Engine.Drawing.Camera.Main is { } camera && camera.IsInPicture(position);

    public bool IsVisible(Vector3 position)
    {
        if (!IsInPicture(position))
        {
            return false;
        }
        FindCoveredRectangles();
        var pixel = Engine.Drawing.Camera.Main!.WorldToScreen(position);
        return !coveredRectangles.Exists(cover => cover.Contains(new(pixel.X, pixel.Y)));
    }

    /// <summary>Whether the position lies in the picture, but an element of the interface covers it.</summary>
    public bool IsCovered(Vector3 position) => IsInPicture(position) && !IsVisible(position);

    public static bool IsOpaque(Element element) =>
        element.CoversFully(element.Rect)
        || (element is Shape { Fill: var fill } && MinAlpha(fill) * element.Opacity >= MinHidingOpacity)
        || (
            element is Image { Kind: ImageKind.Cropped, Sprite.Texture: not null, Colour.A: 255 }
            && element.Opacity >= MinHidingOpacity
        );

    /// <summary>The element's rectangle in pixels of the window.</summary>
    public static Rect FindPixelRectangle(Element element)
    {
        float scale = element.Canvas?.PixelsPerUnit ?? 1;
        var size = element.Size;
        var world = element.LocalToCanvas;
        var first = Vector2.Transform(Vector2.Zero, world) * scale;
        var last = Vector2.Transform(size, world) * scale;
        return Rect.CentredAt((first + last) / 2, MathF.Abs(last.X - first.X), MathF.Abs(last.Y - first.Y));
    }

    static float MinAlpha(Fill fill) => Math.Min(fill.First.A, Math.Min(fill.Middle.A, fill.Last.A)) / 255f;

    void FindCoveredRectangles()
    {
        if (frame == Time.Frame)
        {
            return;
        }
        frame = Time.Frame;
        coveredRectangles.Clear();
        foreach (var canvas in Engine.Interface.Stage.Main.Canvases)
        {
            if (canvas.Visible)
            {
                FindCoveredRectangles(canvas);
            }
        }
    }

    void FindCoveredRectangles(Element element)
    {
        if (!element.Shown || element.Alpha == 0)
        {
            return;
        }
        if (IsOpaque(element))
        {
            coveredRectangles.Add(FindPixelRectangle(element));
        }
        foreach (var child in element.Children)
        {
            FindCoveredRectangles(child);
        }
    }
}
