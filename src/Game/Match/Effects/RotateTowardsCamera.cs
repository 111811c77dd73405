namespace Strikora.Match;

/// <summary>Turns its face to whatever camera the match shows.</summary>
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
