using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>
/// A loading indicator with a single rotating symbol. While it is visible, the screen behind it can't be clicked.
/// </summary>
public sealed class LoadingAnimSimple : LoadingAnimBase
{
    public Image? bg;
    public required Element indicator;
    public float loadingRotationSpeed = 500;
    float _loadingRotationAngle;

    public override void ResetLoading()
    {
        _loadingRotationAngle = 0;
        UpdateRotation();
    }

    public override void UpdateLoading(float dt)
    {
        _loadingRotationAngle = AdvanceAngle(_loadingRotationAngle, loadingRotationSpeed, dt);
        UpdateRotation();
    }

    public override void UpdateRotation() => indicator.Rotation = -_loadingRotationAngle;

    public override void Show()
    {
        base.Show();
        loadingCanvas.TakesInput = true;
    }

    public override void Hide()
    {
        loadingCanvas.TakesInput = false;
        base.Hide();
    }
}
