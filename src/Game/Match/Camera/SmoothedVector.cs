namespace Strikora.Match;

/// <summary>A vector that follows its target smoothly, such as an offset of the camera.</summary>
struct SmoothedVector(Vector3 start)
{
    Vector3 speed;

    public Vector3 Value { get; set; } = start;

    public void MoveTowards(Vector3 target, float smoothTime) =>
        Value = Maths.SmoothDamp(Value, target, ref speed, smoothTime, Time.Delta);
}
