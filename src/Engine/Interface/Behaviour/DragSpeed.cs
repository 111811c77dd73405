namespace Engine.Interface;

/// <summary>
/// Measures how fast a finger drags something, so that the content can keep moving when the finger lifts. Short stops
/// and long frames hardly change the result.
/// </summary>
public struct DragSpeed
{
    /// <summary>Approximate number of seconds over which the speed is averaged.</summary>
    const float AveragingSeconds = .025f;

    Vector2 pendingMovement;

    /// <summary>Speed in units per second.</summary>
    public Vector2 Value { get; private set; }

    public void Move(Vector2 by) => pendingMovement += by;

    /// <summary>Call this in each update while the finger is down.</summary>
    public void Update()
    {
        // A long frame is simulated in several parts, but the fingers are read only for the first.
        if (Time.Frame == Time.FrameNumberOfFirstPart)
        {
            Measure();
        }
    }

    /// <summary>Call this when the finger lifts. It measures the movement since the last update.</summary>
    public void End()
    {
        if (pendingMovement != default)
        {
            Measure();
        }
    }

    void Measure()
    {
        float newWeight = 1 - Maths.Exp(-Time.FrameSeconds / AveragingSeconds);
        Value = Maths.Lerp(Value, pendingMovement / Math.Max(Time.FrameSeconds, .001f), newWeight);
        pendingMovement = default;
    }
}
