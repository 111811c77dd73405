namespace Strikora.Match;

/// <summary>
/// How much light reaches a place of the ground: open sky, sun by day and floodlight in the evening, each 0 to 1. A
/// vertex of a mesh has room for two numbers: the second holds sun and lamps, which the shader takes apart.
/// </summary>
readonly record struct BakedLight(float Sky, float Sun, float Lamps)
{
    // The sun is the whole part of the packed number, the lamps are its fraction.
    const float SunSteps = 255;
    const float LargestFraction = .996f;

    public static readonly Vector2 Full = new BakedLight(1, 1, 1).Packed;

    public Vector2 Packed =>
        new(Sky, MathF.Round(Math.Clamp(Sun, 0, 1) * SunSteps) + Math.Clamp(Lamps, 0, 1) * LargestFraction);

    static BakedLight Unpack(Vector2 packed)
    {
        float sun = MathF.Floor(packed.Y);
        return new(packed.X, sun / SunSteps, (packed.Y - sun) / LargestFraction);
    }

    public static Vector2 Mix(Vector2 a, Vector2 b, float share)
    {
        BakedLight from = Unpack(a);
        BakedLight to = Unpack(b);
        return new BakedLight(
            from.Sky + (to.Sky - from.Sky) * share,
            from.Sun + (to.Sun - from.Sun) * share,
            from.Lamps + (to.Lamps - from.Lamps) * share
        ).Packed;
    }
}
