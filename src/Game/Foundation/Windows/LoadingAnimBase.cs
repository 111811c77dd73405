using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>Shows that something loads. Whoever waits for the load moves it, frame by frame.</summary>
public abstract class LoadingAnimBase : Component
{
    public Canvas? loadingCanvas;

    public bool IsShown => loadingCanvas?.Shown ?? true;

    public virtual void ResetLoading() { }

    public virtual void UpdateLoading(float dt) { }

    public virtual void UpdateRotation() { }

    public virtual void Show()
    {
        if (loadingCanvas != null)
        {
            loadingCanvas.Shown = true;
        }
    }

    public virtual void Hide()
    {
        if (loadingCanvas != null)
        {
            loadingCanvas.Shown = false;
        }
    }

    /// <summary>Degrees after a step; whole turns are taken off as they pass.</summary>
    protected static float Turned(float angle, float speed, float dt)
    {
        angle += speed * dt;
        return angle >= 360 ? angle - 360 : angle;
    }
}
