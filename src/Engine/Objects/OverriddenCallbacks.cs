using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Which frame callbacks a component class overrides, so that the others are never called.</summary>
sealed class OverriddenCallbacks
{
    static readonly ConcurrentDictionary<Type, OverriddenCallbacks> cache = [];

    public readonly bool HasFixedStep;
    public readonly bool HasUpdate;
    public readonly bool HasLateUpdate;
    public readonly int UpdateOrder;
    public readonly int LateUpdateOrder;

    OverriddenCallbacks(Type type)
    {
        bool Overrides(string name) =>
            type.GetMethod(
                name,
                BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public,
                []
            )!.DeclaringType != typeof(Component);
        HasFixedStep = Overrides("OnFixedStep");
        HasUpdate = Overrides("OnUpdate");
        HasLateUpdate = Overrides("OnLateUpdate");
        if (type.GetCustomAttribute<OrderAttribute>(true) is { } order)
        {
            UpdateOrder = order.UpdateOrder;
            LateUpdateOrder = order.LateUpdateOrder;
        }
    }

    public static OverriddenCallbacks ForType(Type type) => cache.GetOrAdd(type, static t => new(t));
}
