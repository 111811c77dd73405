namespace Engine.Animation;

/// <summary>
/// Marks a component's method that is called at the clip event of the same name. The method takes either no argument or the
/// event's number.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventHandlerAttribute : Attribute;
