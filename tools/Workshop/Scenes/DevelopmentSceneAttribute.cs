namespace Strikora.Workshop;

/// <summary>Marks a static method that builds a development scene, which players can't open.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DevelopmentSceneAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
