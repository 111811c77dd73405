using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>The speed and direction in which the user's stick sends a figure, as seen from a camera.</summary>
/// <param name="Speed">Square of the stick's deflection.</param>
/// <param name="TurnDegrees">Degrees from the figure's direction to the stick's direction; positive to the right.</param>
readonly record struct StickRequest(float Speed, float TurnDegrees)
{
    public static StickRequest Read(Transform figure, Camera camera)
    {
        var stick = new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical"));
        if (stick == Vector3.Zero)
        {
            return default;
        }
        float wanted = Maths.YawOf(camera.Transform.Forward) + Maths.YawOf(stick);
        return new(stick.LengthSquared(), Maths.DeltaAngle(figure.Angles.Y, wanted));
    }
}
