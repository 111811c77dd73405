namespace Strikora.Match;

/// <summary>Predicts where a penalty is at any time, by interpolation between the most similar recorded flights.</summary>
public sealed class TrajectoryQuery
{
    const float AngleTolerance = 1e-4f;
    static readonly QueryDataComparer sampleOrder = new();

    readonly TrajectorySample?[] query = new TrajectorySample?[4];
    float powerLerp;
    float angleLerp;
    float angle;
    float power;
    bool anglesAreSame;

    public int Size { get; private set; }

    /// <summary>
    /// Whether the recorded flights suffice for interpolation: one exact match, two neighbours, or all four around the
    /// kick's angle and power.
    /// </summary>
    public bool IsUsable => Size is 1 or 2 or 4;

    float MaxDuration
    {
        get
        {
            float longest = 0;
            foreach (var s in query)
            {
                longest = MathF.Max(longest, s?.Duration ?? 0);
            }
            return longest;
        }
    }

    public void Setup(float shotAngle, float shotPower)
    {
        angle = shotAngle;
        power = shotPower;
    }

    public bool Add(TrajectorySample s)
    {
        if (Size == query.Length)
        {
            return false;
        }
        query[Size++] = s;
        return true;
    }

    public void Clear()
    {
        Array.Clear(query);
        Size = 0;
    }

    public void Sort()
    {
        anglesAreSame = false;
        powerLerp = 0;
        angleLerp = 0;
        if (Size < 2)
        {
            return;
        }
        Array.Sort(query, sampleOrder);
        if (Size == 4)
        {
            powerLerp = Maths.InverseLerp(query[0]!.ShotPower, query[1]!.ShotPower, power);
            angleLerp = Maths.InverseLerp(query[0]!.AngleY, query[2]!.AngleY, angle);
        }
        else if (Size == 2)
        {
            anglesAreSame = MathF.Abs(query[0]!.AngleY - query[1]!.AngleY) < AngleTolerance;
            if (anglesAreSame)
            {
                powerLerp = Maths.InverseLerp(query[0]!.ShotPower, query[1]!.ShotPower, power);
            }
            else
            {
                angleLerp = Maths.InverseLerp(query[0]!.AngleY, query[1]!.AngleY, angle);
            }
        }
    }

    public bool QueryX(float t, out float result, bool tIsNormalized = false) => Query(t, 0, out result, tIsNormalized);

    public bool QueryY(float t, out float result, bool tIsNormalized = false) => Query(t, 1, out result, tIsNormalized);

    /// <summary>
    /// Interpolates the ball's distance (axis 0) or height (axis 1) at the given time. Returns false after the end of the
    /// longest flight.
    /// </summary>
    public bool Query(float t, int axis, out float result, bool tIsNormalized)
    {
        result = 0;
        if (!IsUsable)
        {
            return false;
        }
        if (tIsNormalized)
        {
            t = Maths.Clamp01(t);
        }
        else if (t >= MaxDuration)
        {
            return false;
        }
        result = Size switch
        {
            1 => At(0),
            2 => Maths.Lerp(At(0), At(1), anglesAreSame ? powerLerp : angleLerp),
            _ => Maths.Lerp(Maths.Lerp(At(0), At(1), powerLerp), Maths.Lerp(At(2), At(3), powerLerp), angleLerp),
        };
        return true;

        float At(int i)
        {
            var s = query[i]!;
            return (axis == 0 ? s.CurveX : s.CurveY).ValueAt(tIsNormalized ? t * s.Duration : t);
        }
    }
}
