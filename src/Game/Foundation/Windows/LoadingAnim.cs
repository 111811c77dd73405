using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>
/// Four rings that turn at different speeds. All share their angles, so the next scene's goes on where this one was.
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

    /// <summary>Announces itself to the match or level that is being left, which then updates it.</summary>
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
        _loadingRotationAngle = Turned(_loadingRotationAngle, loadingRotationSpeed, dt);
        _loadingRotationAngleInner = Turned(_loadingRotationAngleInner, loadingRotationSpeedInner, dt);
        _loadingRotationAngleOuter = Turned(_loadingRotationAngleOuter, loadingRotationSpeedOuter, dt);
        _loadingRotationAngleMid = Turned(_loadingRotationAngleMid, loadingRotationSpeedMid, dt);
        UpdateRotation();
    }

    public override void Show()
    {
        Stage.Main.Dissolve();
        base.Show();
    }

    public override void Hide() => loadingCanvas.Lift();

    /// <summary>Centre and middle ring turn anticlockwise, inner and outer ring clockwise.</summary>
    public override void UpdateRotation()
    {
        center.Turn = -_loadingRotationAngle;
        circleInner.Turn = _loadingRotationAngleInner;
        circleMid.Turn = -_loadingRotationAngleMid;
        circleOuter.Turn = _loadingRotationAngleOuter;
    }
}
