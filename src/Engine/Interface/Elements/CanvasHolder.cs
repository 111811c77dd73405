namespace Engine.Interface;

/// <summary>Keeps a canvas on the stage as long as its object lives, and hides it while the object is switched off.</summary>
public sealed class CanvasHolder : Component
{
    public required Canvas Canvas { get; init; }

    protected override void OnWake()
    {
        Canvas.IsOwnerEnabled = false;
        Stage.Main.Add(Canvas);
    }

    protected override void OnEnabled() => Canvas.IsOwnerEnabled = true;

    protected override void OnDisabled() => Canvas.IsOwnerEnabled = false;

    protected override void OnDestroyed() => Stage.Main.Remove(Canvas);
}

public static class CanvasExtensions
{
    /// <summary>Adds a canvas to a scene object. The canvas joins the stage when the object wakes.</summary>
    public static T AddCanvas<T>(this SceneObject owner, T canvas)
        where T : Canvas
    {
        owner.Add(new CanvasHolder { Canvas = canvas });
        return canvas;
    }
}
