namespace Strikora.Match;

/// <summary>A vector that follows its target smoothly, such as an offset of the camera.</summary>
struct Approach(Vector3 start)
{
    Vector3 speed;

    public Vector3 Now { get; set; } = start;

    public void GoTo(Vector3 goal, float smoothTime) =>
        Now = Maths.SmoothDamp(Now, goal, ref speed, smoothTime, Time.Delta);
}
