namespace Engine.Animation;

/// <summary>
/// A clip calls this operation by its name, at the frame marked for it, on whatever component of the figure's object
/// has it. It takes nothing, or the number that the clip passes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipCallAttribute : Attribute;
