namespace Strikora.Match;

/// <summary>A part of the picture's way that goes after its goal gently, together with the speed at which it does.</summary>
struct Approach(Vector3 start)
{
    Vector3 speed;

    public Vector3 Now { get; set; } = start;

    public void GoTo(Vector3 goal, float smoothTime) =>
        Now = Maths.SmoothDamp(Now, goal, ref speed, smoothTime, Time.Delta);
}
