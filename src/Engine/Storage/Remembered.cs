namespace Engine;

/// <summary>
/// The single instance of a class that holds a player's saved data. It is created and read on first use, and again
/// after <see cref="Caches.Reset"/>.
/// </summary>
public sealed class Remembered<T>
    where T : class, new()
{
    readonly Action<T> read;
    T? one;

    public Remembered(Action<T> read)
    {
        this.read = read;
        Caches.Register(() => one = null);
    }

    public T Value
    {
        get
        {
            if (one == null)
            {
                one = new();
                read(one);
            }
            return one;
        }
    }
}
