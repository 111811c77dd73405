namespace Strikora.Workshop;

/// <summary>A billboard that faces the match's current camera.</summary>
public sealed class RotateTowardsCamera : Component
{
    protected override void OnLateUpdate()
    {
        if (Game.Instance?.CameraFollow is { } eye)
        {
            Transform.Rotation = Maths.Look(Transform.Position - eye.Transform.Position);
        }
    }
}
