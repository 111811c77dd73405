namespace Strikora.Workshop;

/// <summary>
/// Adds a method <c>static void Name(GameDriver game)</c>, which opens a screen, to the <see cref="ScreenTable"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ScreenAttribute(string name) : Attribute
{
    public string Name => name;
}
