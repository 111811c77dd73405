namespace Strikora.Match;

/// <summary>
/// Recorded penalty flights, used to predict penalties. They must be recorded again when the physics of ball or pitch
/// change.
/// </summary>
public sealed class TrajectorySampleData
{
    /// <summary>Name of the definition data that holds the recordings.</summary>
    public const string AssetName = "penaltyFlights";

    const float AngleStepDegrees = 5;
    const float PowerStep = .1f;
    const float RoundingTolerance = 1e-4f;

    public List<TrajectorySample> Data { get; set; } = [];
    public float ShotDelta { get; set; } = .05f;
    public float AngleDelta { get; set; } = 5;
    public BallPhysics? RecordedWith { get; set; }

    public TrajectorySample? LastData() => Data.Count > 0 ? Data[^1] : null;

    public void AddData(TrajectorySample s) => Data.Add(s);

    public void Clear() => Data.Clear();

    /// <summary>
    /// Collects up to four recorded flights that surround the given elevation in degrees and the given power.
    /// </summary>
    public void QueryData(float angle, float shotPower, ref TrajectoryQuery query)
    {
        query.Clear();
        query.Setup(angle, shotPower);
        float lowerAngle = AngleStepDegrees * (int)(angle / AngleStepDegrees);
        float lowerPower = PowerStep * (int)(shotPower * 10 + RoundingTolerance);
        foreach (var s in Data)
        {
            if (
                (IsClose(s.AngleY, lowerAngle) || IsClose(s.AngleY, lowerAngle + AngleStepDegrees))
                && (IsClose(s.ShotPower, lowerPower) || IsClose(s.ShotPower, lowerPower + PowerStep))
            )
            {
                query.Add(s);
            }
        }
        query.Sort();
    }

    static bool IsClose(float x, float y) => MathF.Abs(x - y) < RoundingTolerance;
}
