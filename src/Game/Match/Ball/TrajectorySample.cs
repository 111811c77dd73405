namespace Strikora.Match;

/// <summary>One recorded penalty, from the kick until the ball lay still.</summary>
/// <param name="AngleY">Elevation in degrees.</param>
/// <param name="Distance">Straight distance in units from the kick to where the ball lay still.</param>
/// <param name="CurveX">Horizontal distance of the ball from the kick, as a curve over time.</param>
/// <param name="CurveY">Height of the ball's centre, as a curve over time.</param>
public sealed record TrajectorySample(
    float AngleY,
    float ShotPower,
    float Distance,
    FlightCurve CurveX,
    FlightCurve CurveY
)
{
    public float Duration => CurveY.Duration;
}
