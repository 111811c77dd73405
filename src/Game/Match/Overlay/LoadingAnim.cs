using Engine.Interface;

namespace Strikora.Match;

/// <summary>
/// A loading indicator with four rings that rotate at different speeds. All instances share the same angles, so the
/// rings continue smoothly in the next scene.
/// </summary>
public sealed class LoadingAnim : LoadingAnimBase
{
    public float loadingRotationSpeed = 500;
    public float loadingRotationSpeedInner = 350;
    public float loadingRotationSpeedOuter = 150;
    public float loadingRotationSpeedMid = 250;
    public required Element center;
    public required Element circleInner;
    public required Element circleMid;
    public required Element circleOuter;
    static float _loadingRotationAngle;
    static float _loadingRotationAngleInner;
    static float _loadingRotationAngleOuter;
    static float _loadingRotationAngleMid;

    /// <summary>Lets the match or level that is being left update the indicator.</summary>
    protected override void OnStart() => GameBase.Current?.BgLoaded(this);

    public override void ResetLoading()
    {
        _loadingRotationAngle = 0;
        _loadingRotationAngleInner = 0;
        _loadingRotationAngleOuter = 0;
        _loadingRotationAngleMid = 0;
        UpdateRotation();
    }

    public override void UpdateLoading(float dt)
    {
        _loadingRotationAngle = AdvanceAngle(_loadingRotationAngle, loadingRotationSpeed, dt);
        _loadingRotationAngleInner = AdvanceAngle(_loadingRotationAngleInner, loadingRotationSpeedInner, dt);
        _loadingRotationAngleOuter = AdvanceAngle(_loadingRotationAngleOuter, loadingRotationSpeedOuter, dt);
        _loadingRotationAngleMid = AdvanceAngle(_loadingRotationAngleMid, loadingRotationSpeedMid, dt);
        UpdateRotation();
    }

    public override void Show()
    {
        Stage.Main.AnimateScreenChange();
        base.Show();
    }

    public override void Hide() => loadingCanvas.HideWithAnimation();

    /// <summary>Rotates the centre and the middle ring anticlockwise, and the inner and the outer ring clockwise.</summary>
    public override void UpdateRotation()
    {
        center.Rotation = -_loadingRotationAngle;
        circleInner.Rotation = _loadingRotationAngleInner;
        circleMid.Rotation = -_loadingRotationAngleMid;
        circleOuter.Rotation = _loadingRotationAngleOuter;
    }
}
