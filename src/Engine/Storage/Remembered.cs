namespace Engine;

/// <summary>
/// The one object that remembers something of the player's. It is made and read when somebody first asks for it, and anew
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
