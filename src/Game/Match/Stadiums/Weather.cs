using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Sun, rain or snow over the ground: what falls, how the grass shines, the light and the sky.</summary>
public sealed class Weather : Component
{
    public Template? rainTemplate, snowTemplate, nightLightsTemplate;
    public Material? hriskoMat, skyboxMat;
    public Light? hriskoLight;
    /// <summary>Sunny, rain, snow.</summary>
    public Texture[]? skyboxTextures;
    public SceneObject? rain, snow, nightLights;

    WeatherType _currentWeather;

    public WeatherType StadionWeather => _currentWeather;

    public static WeatherType GetWeatherTypeByID(int index) => index switch { 1 => WeatherType.Rain, 2 => WeatherType.Snow, _ => WeatherType.Sunny };

    public void SetWeather(WeatherType type, bool pratcise)
    {
        if (hriskoMat == null || hriskoLight == null || skyboxMat == null || skyboxTextures == null) return;
        _currentWeather = type;
    }

    public void SetNightLights(bool active) => nightLights.Alive()?.SetActive(active && _currentWeather == WeatherType.Snow);
}
