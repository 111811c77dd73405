namespace Strikora.Workshop;

/// <summary>Makes a <c>static void Name(GameDriver game)</c> a row of the <see cref="ScreenTable"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ScreenAttribute(string name) : Attribute
{
    public string Name => name;
}
