namespace Engine.Animation;

/// <summary>
/// Marks a component's method that is called at the clip event of the same name. The method takes no argument, or the
/// event's <c>HandlerArgument</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventHandlerAttribute : Attribute;
