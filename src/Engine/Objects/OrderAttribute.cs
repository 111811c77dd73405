namespace Engine;

/// <summary>
/// Sets when a component class is updated within a frame, compared with other classes: low numbers first, 0 by default.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int update, int lateUpdate = 0) : Attribute
{
    public int UpdateOrder { get; } = update;
    public int LateUpdateOrder { get; } = lateUpdate;
}
