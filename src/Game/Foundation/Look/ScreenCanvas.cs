using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The canvas of a screen. It is hidden at first, scales its 1920 x 1080 units to fit any window, and knows the object
/// to which the screen belongs.
/// </summary>
public class ScreenCanvas : Canvas
{
    /// <summary>The area that is visible in windows of every shape.</summary>
    public static readonly Place SafeArea = Place.Centre(0, 0, ReferenceSize.X, ReferenceSize.Y);

    /// <summary>Creates a canvas that reacts to pointer, keys and gamepad.</summary>
    /// <param name="order">One of <see cref="CanvasOrder"/>.</param>
    public ScreenCanvas(SceneObject owner, int order = CanvasOrder.Screen)
    {
        Owner = owner;
        Order = order;
        HeightWeight = FitWholeReference;
        Shown = false;
        owner.AddCanvas(this);
    }

    public SceneObject Owner { get; }

    /// <summary>Creates a canvas that only displays something: it ignores the pointer and never has the focus.</summary>
    public static ScreenCanvas CreateOverlay(SceneObject owner, int order, bool shown = false) =>
        new(owner, order)
        {
            Shown = shown,
            TakesInput = false,
            TakesFocus = false,
        };

    /// <summary>Returns the object to which an element's screen belongs.</summary>
    public static SceneObject OwnerOf(Element element) =>
        (element.Canvas as ScreenCanvas)?.Owner
        ?? throw new InvalidOperationException("Add the element to a ScreenCanvas first.");
}
