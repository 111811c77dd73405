using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>The canvas of a screen. It starts hidden, fits 1920 x 1080 into any window and knows the object it belongs to.</summary>
public class ScreenCanvas : Canvas
{
    /// <summary>What shows in a window of any shape.</summary>
    public static readonly Place Page = Place.Middle(0, 0, Reference.X, Reference.Y);

    /// <summary>A screen that can be used with pointer, keys and gamepad.</summary>
    /// <param name="order">One of <see cref="CanvasOrder"/>.</param>
    public ScreenCanvas(SceneObject owner, int order = CanvasOrder.Screen)
    {
        Owner = owner;
        Order = order;
        Match = Whole;
        Shown = false;
        owner.AddCanvas(this);
    }

    public SceneObject Owner { get; }

    /// <summary>A canvas that is only looked at: pointer and focus pass through it.</summary>
    public static ScreenCanvas Overlay(SceneObject owner, int order, bool shown = false) =>
        new(owner, order)
        {
            Shown = shown,
            TakesInput = false,
            TakesFocus = false,
        };

    /// <summary>The object that an element's screen belongs to.</summary>
    public static SceneObject OwnerOf(Element element) =>
        (element.Canvas as ScreenCanvas)?.Owner
        ?? throw new InvalidOperationException("Add the element to a ScreenCanvas first.");
}
