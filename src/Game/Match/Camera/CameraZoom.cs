using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// How much the camera of a match or level sees. In the game, only this class changes that camera's field of view: the
/// follower says what each frame needs, and whoever needs more than that widens it for this frame.
/// </summary>
public sealed class CameraZoom(Camera camera)
{
    const float SmoothSeconds = .3f;

    float speed;
    float surplus;

    /// <summary>
    /// Vertical field of view in degrees, without the extra degrees that are left over from the previous view.
    /// </summary>
    public float View => camera.FieldOfView - surplus;

    public void Cut(float view, float surplus = 0)
    {
        speed = 0;
        this.surplus = surplus;
        camera.FieldOfView = view + surplus;
    }

    /// <summary>Changes the field of view smoothly to this many degrees.</summary>
    /// <param name="surplus">
    /// Degrees that are left over from the previous view while the picture swings over. They are negative if that view
    /// was narrower.
    /// </param>
    public void GoTo(float view, float surplus)
    {
        float next = Maths.SmoothDamp(View, view, ref speed, SmoothSeconds, Time.Delta);
        this.surplus = surplus;
        camera.FieldOfView = next + surplus;
    }

    /// <summary>
    /// Widens the field of view by these degrees, or by as many as the max speed allows. This lasts for one frame, so
    /// call it in each frame.
    /// </summary>
    /// <param name="fastest">Max speed in degrees per second.</param>
    public void Widen(float degrees, float fastest) =>
        camera.FieldOfView += Math.Clamp(degrees, 0, fastest * Time.Delta);
}
