using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>What the stick asks of a figure, as seen from a camera.</summary>
/// <param name="Speed">The square of the stick's deflection.</param>
/// <param name="Angle">From his facing to the stick's direction, in degrees; to the right is positive.</param>
readonly record struct StickRequest(float Speed, float Angle)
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
