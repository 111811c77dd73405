using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Controls the camera's field of view in a match or level. <see cref="CameraFollowTarget"/> sets it in each frame, and
/// other components may widen it for that frame.
/// </summary>
public sealed class CameraZoom(Camera camera)
{
    const float SmoothTime = .3f;

    float speed;
    float degreesFromPreviousView;

    /// <summary>
    /// Vertical field of view in degrees, without what is left over from the previous view while the picture swings over.
    /// </summary>
    public float FieldOfView => camera.FieldOfView - degreesFromPreviousView;

    public void SetAtOnce(float fieldOfView, float extra = 0)
    {
        speed = 0;
        this.degreesFromPreviousView = extra;
        camera.FieldOfView = fieldOfView + extra;
    }

    /// <summary>Changes the field of view smoothly to this many degrees.</summary>
    /// <param name="extra">
    /// Degrees that are left over from the previous view while the picture swings over. They are negative if that view
    /// was narrower.
    /// </param>
    public void ChangeSmoothly(float fieldOfView, float extra)
    {
        float next = Maths.SmoothDamp(FieldOfView, fieldOfView, ref speed, SmoothTime, Time.Delta);
        this.degreesFromPreviousView = extra;
        camera.FieldOfView = next + extra;
    }

    /// <summary>Widens the field of view by the given degrees for one frame, as far as the max speed allows.</summary>
    /// <param name="maxSpeed">Max speed in degrees per second.</param>
    public void Widen(float degrees, float maxSpeed) =>
        camera.FieldOfView += Math.Clamp(degrees, 0, maxSpeed * Time.Delta);
}
