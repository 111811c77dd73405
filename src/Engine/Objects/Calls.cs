using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Which frame callbacks a component class overrides, so that the others are never called.</summary>
sealed class Calls
{
    static readonly ConcurrentDictionary<Type, Calls> known = [];

    public readonly bool FixedStep;
    public readonly bool Update;
    public readonly bool LateUpdate;
    public readonly int UpdateOrder;
    public readonly int LateOrder;

    Calls(Type type)
    {
        bool Overrides(string name) =>
            type.GetMethod(
                name,
                BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public,
                []
            )!.DeclaringType != typeof(Component);
        FixedStep = Overrides("OnFixedStep");
        Update = Overrides("OnUpdate");
        LateUpdate = Overrides("OnLateUpdate");
        if (type.GetCustomAttribute<OrderAttribute>(true) is { } order)
        {
            UpdateOrder = order.Update;
            LateOrder = order.Late;
        }
    }

    public static Calls Of(Type type) => known.GetOrAdd(type, static t => new(t));
}
