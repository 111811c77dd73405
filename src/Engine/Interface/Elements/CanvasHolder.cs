namespace Engine.Interface;

/// <summary>
/// Keeps a canvas on the stage as long as its object lives. Hiding the canvas leaves the object awake: that is how
/// windows close. Switching the component or its object off hides the canvas too.
/// </summary>
public class CanvasHolder : Component
{
    public Canvas Canvas { get; set; } = new();

    protected override void OnWake()
    {
        Canvas.Present = false;
        Stage.Main.Add(Canvas);
    }

    protected override void OnEnabled() => Canvas.Present = true;
    protected override void OnDisabled() => Canvas.Present = false;
    protected override void OnDestroyed() => Stage.Main.Remove(Canvas);
}
