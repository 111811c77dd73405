using Engine.Interface;

namespace Strikora.Menu;

/// <summary>How far the player has turned a figure by dragging it. Where it turns once he lets go is its owner's.</summary>
sealed class DraggedYaw
{
    DragSpeed drag;

    /// <param name="sensitivity">Degrees for each unit that it is dragged.</param>
    /// <param name="letGo">Told how fast it turned then, in degrees a second. Not for a figure that was taken out of his hand.</param>
    public DraggedYaw(Touch touch, float sensitivity, Action<float> letGo)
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
            letGo(-drag.Value.X * sensitivity);
        };
    }

    public float Degrees { get; set; }
    public bool IsHeld { get; private set; }

    /// <summary>To be called in each update while the player holds it.</summary>
    public void Hold() => drag.Update();

    /// <summary>Takes it out of his hand.</summary>
    public void Put(float degrees)
    {
        IsHeld = false;
        Degrees = degrees;
    }
}
