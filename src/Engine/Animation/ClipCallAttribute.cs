namespace Engine.Animation;

/// <summary>
/// Marks the handler of the clip event with the method's name, on any component of the figure's object. It takes
/// either no argument or the event's number.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipCallAttribute : Attribute;
