namespace Strikora.Workshop;

/// <summary>Marks a static method that fills a scene which only developers open, by this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DevelopmentSceneAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
