namespace Engine;

/// <summary>A sequence of random numbers, the same for the same seed.</summary>
public sealed class RandomSource
{
    ulong state = (ulong)Environment.TickCount64 * 0x9E3779B97F4A7C15 + 1;

    /// <summary>Restarts the sequence. Neighbouring seeds give unrelated sequences.</summary>
    public void Seed(int seed)
    {
        state = (uint)seed;
        state = (ulong)Next() << 32 | Next();
    }

    uint Next()
    {
        ulong z = state += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return (uint)((z ^ z >> 31) >> 32);
    }

    /// <summary>A random number from 0 to 1, both included.</summary>
    public float Value => Next() / (float)uint.MaxValue;

    /// <summary>A random integer in the range, excluding the upper end unless both ends are equal.</summary>
    public int Range(int min, int maxExclusive) =>
        maxExclusive <= min ? min : min + (int)(Next() % (ulong)((long)maxExclusive - min));

    public float Range(float min, float max) => min + (max - min) * Value;

    public Vector2 PointInUnitCircle
    {
        get
        {
            float angle = Value * MathF.Tau;
            float radius = MathF.Sqrt(Value);
            return new Vector2(Maths.Cos(angle), Maths.Sin(angle)) * radius;
        }
    }
}
