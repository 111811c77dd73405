using System.Text.Json.Serialization;

namespace Strikora.Match;

/// <summary>
/// A value over time, interpolated linearly between its keys. This allows for the sharp corners where a ball bounces.
/// </summary>
/// <param name="Keys">Time and value of each key in turn.</param>
[method: JsonConstructor]
public sealed record FlightCurve(float[] Keys)
{
    [JsonIgnore]
    public float Duration => Keys.Length > 0 ? Keys[^2] : 0;

    public float ValueAt(float time)
    {
        int below = 0;
        int above = Keys.Length / 2 - 1;
        if (above < 0)
        {
            return 0;
        }
        if (time >= Keys[2 * above])
        {
            return Keys[2 * above + 1];
        }
        while (above - below > 1)
        {
            int middle = (below + above) / 2;
            if (Keys[2 * middle] <= time)
            {
                below = middle;
            }
            else
            {
                above = middle;
            }
        }
        return Maths.Lerp(
            Keys[2 * below + 1],
            Keys[2 * above + 1],
            Maths.InverseLerp(Keys[2 * below], Keys[2 * above], time)
        );
    }

    /// <summary>
    /// Builds a curve through as few of the points as possible. The curve misses the other points by at most the tolerance.
    /// </summary>
    public static FlightCurve FromPoints(IReadOnlyList<(float Time, float Value)> points, float tolerance)
    {
        List<float> keys = [];
        if (points.Count > 0)
        {
            AddKeys(points, 0, points.Count - 1, tolerance, keys);
        }
        if (points.Count > 0)
        {
            Add(keys, points[^1]);
        }
        return new([.. keys]);
    }

    static void AddKeys(
        IReadOnlyList<(float Time, float Value)> points,
        int first,
        int last,
        float tolerance,
        List<float> keys
    )
    {
        int worst = -1;
        float maxError = tolerance;
        for (int i = first + 1; i < last; i++)
        {
            float interpolated = Maths.Lerp(
                points[first].Value,
                points[last].Value,
                Maths.InverseLerp(points[first].Time, points[last].Time, points[i].Time)
            );
            float error = MathF.Abs(points[i].Value - interpolated);
            if (error > maxError)
            {
                worst = i;
                maxError = error;
            }
        }
        if (worst < 0)
        {
            if (last > first)
            {
                Add(keys, points[first]);
            }
            return;
        }
        AddKeys(points, first, worst, tolerance, keys);
        AddKeys(points, worst, last, tolerance, keys);
    }

    static void Add(List<float> keys, (float Time, float Value) point)
    {
        keys.Add(MathF.Round(point.Time, 4));
        keys.Add(MathF.Round(point.Value, 3));
    }
}
