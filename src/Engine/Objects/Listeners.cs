namespace Engine;

/// <summary>
/// Raises an event listener by listener, so that a forgiven fault in one (see <see cref="World.Forgives"/>) stops
/// neither the others nor the caller. Allocates nothing.
/// </summary>
public static class Listeners
{
    public static void Raise(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception fault) when (World.Forgiven(fault)) { }
        }
    }

    public static void Raise<T>(this Action<T>? listeners, T argument)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(argument);
            }
            catch (Exception fault) when (World.Forgiven(fault)) { }
        }
    }
}
