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

    /// <summary>In degrees, from the lower to the upper edge, without what a glide still shows beyond that.</summary>
    public float View => camera.FieldOfView - surplus;

    public void Cut(float view, float surplus = 0)
    {
        speed = 0;
        this.surplus = surplus;
        camera.FieldOfView = view + surplus;
    }

    /// <summary>Gently to this view, from whatever was needed before.</summary>
    /// <param name="surplus">What is left of a wider view from which the camera glides here; below zero of a narrower one.</param>
    public void GoTo(float view, float surplus)
    {
        float next = Maths.SmoothDamp(View, view, ref speed, SmoothSeconds, Time.Delta);
        this.surplus = surplus;
        camera.FieldOfView = next + surplus;
    }

    /// <summary>By so many degrees, or by as many as this speed allows. It lasts as long as it is asked for in each frame.</summary>
    /// <param name="fastest">In degrees a second.</param>
    public void Widen(float degrees, float fastest) =>
        camera.FieldOfView += Math.Clamp(degrees, 0, fastest * Time.Delta);
}
