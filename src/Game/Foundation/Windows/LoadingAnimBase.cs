using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>A loading indicator. The code that waits for the load updates it each frame.</summary>
public abstract class LoadingAnimBase : Component
{
    /// <summary>A loading screen waits no longer for the picture behind it: something may be damaged.</summary>
    public const float MostSecondsForPicture = 8;

    public required Canvas loadingCanvas;

    public bool IsShown => loadingCanvas.Shown;

    public virtual void ResetLoading() { }

    public virtual void UpdateLoading(float dt) { }

    public virtual void UpdateRotation() { }

    public virtual void Show() => loadingCanvas.Shown = true;

    public virtual void Hide() => loadingCanvas.Shown = false;

    /// <summary>Degrees after a step; whole turns are taken off as they pass.</summary>
    protected static float Turned(float angle, float speed, float dt)
    {
        angle += speed * dt;
        return angle >= 360 ? angle - 360 : angle;
    }
}
