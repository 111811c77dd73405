using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Sets the weather of a stadium: sun, rain or snow, with the matching light, sky and shine of the grass.</summary>
public sealed class Weather : Component
{
    const string ShininessMaterialProperty = "_Shininess";

    public required Template rainTemplate;
    public required Template snowTemplate;
    public required Template nightLightsTemplate;
    public required Material hriskoMat;
    public required Material skyboxMat;
    public required Light hriskoLight;

    /// <summary>Sky textures for sun, rain and snow, in this order.</summary>
    public required Texture[] skyboxTextures;
    public SceneObject? rain;
    public SceneObject? snow;
    public SceneObject? nightLights;

    WeatherType _currentWeather;

    public WeatherType StadionWeather => _currentWeather;

    public static WeatherType GetWeatherTypeByID(int index) =>
        index switch
        {
            1 => WeatherType.Rain,
            2 => WeatherType.Snow,
            _ => WeatherType.Sunny,
        };

    public void SetWeather(WeatherType type, bool pratcise)
    {
        _currentWeather = type;
        if (type == WeatherType.Snow)
        {
            snow = snow.IfAlive() ?? snowTemplate.Create(Stadium.Instance?.Field.Transform ?? Transform);
            nightLights = nightLights.IfAlive() ?? nightLightsTemplate.Create(Transform);
        }
        else if (type == WeatherType.Rain)
        {
            rain = rain.IfAlive() ?? rainTemplate.Create(Camera.Main?.Transform);
        }
        rain.IfAlive()?.SetActive(type == WeatherType.Rain);
        snow.IfAlive()?.SetActive(type == WeatherType.Snow);
        nightLights.IfAlive()?.SetActive(type == WeatherType.Snow && !pratcise);

        var (shininess, intensity, colour, sky) = WeatherAppearance.Values(type);
        hriskoMat.SetFloat(ShininessMaterialProperty, shininess);
        hriskoLight.Intensity = intensity;
        hriskoLight.Colour = colour;
        if (sky < skyboxTextures.Length)
        {
            skyboxMat.MainTexture = skyboxTextures[sky];
        }
    }

    public void SetNightLights(bool active) =>
        nightLights.IfAlive()?.SetActive(active && _currentWeather == WeatherType.Snow);

    /// <summary>Resets the materials, because they outlive this scene and the next one uses them, too.</summary>
    protected override void OnDestroyed()
    {
        if (skyboxTextures is not { Length: > 0 })
        {
            return;
        }
        hriskoMat.SetFloat(ShininessMaterialProperty, 1);
        skyboxMat.MainTexture = skyboxTextures[0];
    }
}
