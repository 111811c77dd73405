namespace Engine.Interface;

/// <summary>Keeps a canvas on the stage as long as its object lives, and hides it while the object is switched off.</summary>
public sealed class CanvasHolder : Component
{
    public required Canvas Canvas { get; init; }

    protected override void OnWake()
    {
        Canvas.Present = false;
        Stage.Main.Add(Canvas);
    }

    protected override void OnEnabled() => Canvas.Present = true;

    protected override void OnDisabled() => Canvas.Present = false;

    protected override void OnDestroyed() => Stage.Main.Remove(Canvas);
}

public static class CanvasOwners
{
    /// <summary>
    /// Hangs a canvas on an object. It comes to the stage when the object wakes. Hiding the canvas leaves the object
    /// awake: that is how windows close.
    /// </summary>
    public static T AddCanvas<T>(this SceneObject owner, T canvas)
        where T : Canvas
    {
        owner.Add(new CanvasHolder { Canvas = canvas });
        return canvas;
    }
}
