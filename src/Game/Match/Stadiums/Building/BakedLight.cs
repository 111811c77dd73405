namespace Strikora.Match;

/// <summary>
/// Fractions (0 to 1) of the light from the open sky, the sun and the floodlights that reach a position. To fit into a
/// vertex, they are packed into two numbers: one for the sky, one for sun and floodlights.
/// </summary>
readonly record struct BakedLight(float Sky, float Sun, float Floodlights)
{
    // The integer part of the packed number is the sunlight, its fractional part the floodlight.
    const float SunlightStepCount = 255;
    const float MaxFractionalPart = .996f;

    public static readonly Vector2 Full = new BakedLight(1, 1, 1).Packed;

    public Vector2 Packed =>
        new(
            Sky,
            MathF.Round(Math.Clamp(Sun, 0, 1) * SunlightStepCount) + Math.Clamp(Floodlights, 0, 1) * MaxFractionalPart
        );

    static BakedLight Unpack(Vector2 packed)
    {
        float sun = MathF.Floor(packed.Y);
        return new(packed.X, sun / SunlightStepCount, (packed.Y - sun) / MaxFractionalPart);
    }

    public static Vector2 Mix(Vector2 a, Vector2 b, float fraction)
    {
        BakedLight from = Unpack(a);
        BakedLight to = Unpack(b);
        return new BakedLight(
            from.Sky + (to.Sky - from.Sky) * fraction,
            from.Sun + (to.Sun - from.Sun) * fraction,
            from.Floodlights + (to.Floodlights - from.Floodlights) * fraction
        ).Packed;
    }
}
