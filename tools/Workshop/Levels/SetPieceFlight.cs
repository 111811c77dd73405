namespace Strikora.Workshop;

/// <summary>Predicts how a set piece flies until its first bounce, as a player can after a few kicks.</summary>
static class SetPieceFlight
{
    /// <summary>Seconds from releasing the button until the ball is kicked.</summary>
    public const float RunUpSeconds = .95f;

    const float MaxFlightSeconds = 5;

    /// <summary>
    /// Returns the height of the ball after a horizontal distance, and the seconds until then. A height below 0 means
    /// that the ball lands earlier.
    /// </summary>
    public static (float Height, float Seconds) PredictFlight(float distance, float elevation, float power)
    {
        var movement = Ball.Instance!.Movement;
        var (sin, cos) = Maths.SinCos(elevation * Maths.ToRadians);
        var velocity = new Vector2(cos, sin) * Maths.Lerp(movement.minAnglePower, movement.maxAnglePower, power);
        var place = new Vector2(0, PitchDimensions.BallRadius);
        float seconds = 0;
        for (; place.X < distance && seconds < MaxFlightSeconds; seconds += Time.FixedStepSeconds)
        {
            velocity =
                velocity * (1 - PitchDimensions.BallDrag * Time.FixedStepSeconds)
                + new Vector2(0, Physics.Gravity.Y * Time.FixedStepSeconds);
            place += velocity * Time.FixedStepSeconds;
        }
        return (place.Y, seconds);
    }

    /// <summary>
    /// Returns the elevation in degrees at which a kick comes closest to a point at the given distance and height. Only
    /// elevations that the arrow allows are considered.
    /// </summary>
    public static float ElevationFor(float distance, float height, float power) =>
        Enumerable
            .Range(10, 71)
            .Select(half => half / 2f)
            .MinBy(elevation => MathF.Abs(PredictFlight(distance, elevation, power).Height - height));
}
