namespace Engine;

/// <summary>
/// The position of a component class in the order of updates and of late updates: low numbers first, 0 by default.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int update, int lateUpdate = 0) : Attribute
{
    public int UpdateOrder { get; } = update;
    public int LateUpdateOrder { get; } = lateUpdate;
}
