using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Field of view of the camera in a match or level. Only this class changes it: <see cref="CameraFollowTarget"/> sets it in
/// each frame, and other components may widen it for that frame.
/// </summary>
public sealed class CameraZoom(Camera camera)
{
    const float SmoothTime = .3f;

    float speed;
    float extraDegrees;

    /// <summary>
    /// Vertical field of view in degrees, without the extra degrees that are left over from the previous view.
    /// </summary>
    public float FieldOfView => camera.FieldOfView - extraDegrees;

    public void SetAtOnce(float fieldOfView, float extra = 0)
    {
        speed = 0;
        this.extraDegrees = extra;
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
        this.extraDegrees = extra;
        camera.FieldOfView = next + extra;
    }

    /// <summary>
    /// Widens the field of view by these degrees, or by as many as the max speed allows. This lasts for one frame, so
    /// call it in each frame.
    /// </summary>
    /// <param name="maxSpeed">Max speed in degrees per second.</param>
    public void Widen(float degrees, float maxSpeed) =>
        camera.FieldOfView += Math.Clamp(degrees, 0, maxSpeed * Time.Delta);
}
