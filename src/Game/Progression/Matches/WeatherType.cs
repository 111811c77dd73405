namespace Strikora.Progression;

public enum WeatherType
{
    None = 0,
    Sunny = 1,
    Rain = 2,
    Snow = 3,
}
