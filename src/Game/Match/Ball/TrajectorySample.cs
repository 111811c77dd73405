namespace Strikora.Match;

/// <summary>One recorded penalty, from the kick until the ball lay still.</summary>
/// <param name="AngleY">Elevation in degrees.</param>
/// <param name="Distance">Straight from the kick to where it lay still.</param>
/// <param name="CurveX">Way over the ground in the direction of the kick.</param>
/// <param name="CurveY">Height of the ball's centre.</param>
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
