namespace Engine;

/// <summary>
/// Raises an event by calling one listener after the other. After an exception that <see cref="World.ExceptionHandler"/>
/// accepts, the next listener is called.
/// </summary>
public static class EventExtensions
{
    public static void Raise(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception fault) when (World.TryHandleException(fault)) { }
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
            catch (Exception fault) when (World.TryHandleException(fault)) { }
        }
    }
}
