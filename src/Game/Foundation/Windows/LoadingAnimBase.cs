using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>A loading indicator. The code that waits for the load updates it each frame.</summary>
public abstract class LoadingAnimBase : Component
{
    /// <summary>
    /// Maximum seconds for which a loading screen waits until the scene behind it is completely drawn. If a file is damaged,
    /// this may never happen.
    /// </summary>
    public const float MaxSceneWaitSeconds = 8;

    public required Canvas loadingCanvas;

    public bool IsShown => loadingCanvas.Shown;

    public virtual void ResetLoading() { }

    public virtual void UpdateLoading(float dt) { }

    public virtual void UpdateRotation() { }

    public virtual void Show() => loadingCanvas.Shown = true;

    public virtual void Hide() => loadingCanvas.Shown = false;

    /// <summary>Returns the angle in degrees after a time step. It starts again at 0 after each full rotation.</summary>
    protected static float AdvanceAngle(float angle, float speed, float dt)
    {
        angle += speed * dt;
        return angle >= 360 ? angle - 360 : angle;
    }
}
