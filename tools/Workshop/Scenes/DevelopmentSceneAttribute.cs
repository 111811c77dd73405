namespace Strikora.Workshop;

/// <summary>
/// Marks a static method that builds a development scene with this name. Players can't open such scenes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DevelopmentSceneAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
