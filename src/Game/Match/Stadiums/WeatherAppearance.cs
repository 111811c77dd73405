namespace Strikora.Match;

/// <summary>The light, the shine of the grass and the sky texture for each weather.</summary>
static class WeatherAppearance
{
    public static (float Shininess, float Intensity, Colour Colour, int Sky) Values(WeatherType type) =>
        type switch
        {
            WeatherType.Snow => (.7f, 1.5f, new(255, 241, 223), 2),
            WeatherType.Rain => (.3f, 1.5f, new(255, 255, 255), 1),
            _ => (1, 2, new(255, 255, 205), 0),
        };

    /// <summary>A light's linear colour, multiplied by its intensity.</summary>
    public static Vector3 Light(Colour colour, float intensity)
    {
        var c = new Vector3(colour.R, colour.G, colour.B) / 255;
        return c * c * intensity;
    }

    public static Vector3 Light(WeatherType type)
    {
        var (_, intensity, colour, _) = Values(type);
        return Light(colour, intensity);
    }
}
