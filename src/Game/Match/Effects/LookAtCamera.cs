using Engine.Drawing;

namespace Strikora.Match;

/// <summary>A billboard that faces the camera that was active when it started.</summary>
public sealed class LookAtCamera : Component
{
    Transform? _cameraTransform;

    protected override void OnStart() =>
        _cameraTransform = Game.Instance?.CameraFollow.Transform ?? Camera.Main?.Transform;

    protected override void OnLateUpdate()
    {
        if (_cameraTransform.IfAlive() is { } eye)
        {
            Transform.Rotation = Maths.Look(Transform.Position - eye.Position);
        }
    }
}
