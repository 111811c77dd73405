namespace Engine.Animation;

/// <summary>
/// Marks a method that is called at the clip event of the same name. The method belongs to a component of the figure's
/// object, and takes no argument or the event's number.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventHandlerAttribute : Attribute;
