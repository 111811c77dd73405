namespace Engine;

/// <summary>
/// When a component class has its turn among the others, in updates and late updates alike: low numbers first,
/// 0 where nothing is said.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int update, int late = 0) : Attribute
{
    public int Update { get; } = update;
    public int Late { get; } = late;
}
