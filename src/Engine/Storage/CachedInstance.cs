namespace Engine;

/// <summary>
/// The single instance of a class that holds a player's saved data. It is created and read on first use, and again
/// after <see cref="Caches.Reset"/>.
/// </summary>
public sealed class CachedInstance<T>
    where T : class, new()
{
    readonly Action<T> load;
    T? one;

    public CachedInstance(Action<T> load)
    {
        this.load = load;
        Caches.Register(() => one = null);
    }

    public T Value
    {
        get
        {
            if (one == null)
            {
                one = new();
                load(one);
            }
            return one;
        }
    }
}
