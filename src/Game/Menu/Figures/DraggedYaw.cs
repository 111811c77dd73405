using Engine.Interface;

namespace Strikora.Menu;

/// <summary>
/// The angle to which the player rotates a figure by dragging. The owner of this object moves the figure after its release.
/// </summary>
sealed class DraggedYaw
{
    DragSpeed drag;

    /// <param name="sensitivity">Degrees of rotation for each unit of dragging.</param>
    /// <param name="released">
    /// Called when the player releases the figure, with the rotation speed in degrees per second. Not called after
    /// <see cref="StopDragAt"/>.
    /// </param>
    public DraggedYaw(PointerEvents touch, float sensitivity, Action<float> released)
    {
        touch.DragStarted += _ => (IsHeld, drag) = (true, default);
        touch.Dragged += by =>
        {
            if (IsHeld)
            {
                drag.Move(by);
                Degrees -= by.X * sensitivity;
            }
        };
        touch.DragEnded += () =>
        {
            if (!IsHeld)
            {
                return;
            }
            IsHeld = false;
            drag.End();
            released(-drag.Value.X * sensitivity);
        };
    }

    public float Degrees { get; set; }
    public bool IsHeld { get; private set; }

    /// <summary>Measures the speed of the drag. Must be called in every update while the player holds the figure.</summary>
    public void Hold() => drag.Update();

    /// <summary>Ends a drag and sets the angle.</summary>
    public void StopDragAt(float degrees)
    {
        IsHeld = false;
        Degrees = degrees;
    }
}
