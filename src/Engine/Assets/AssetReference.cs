namespace Engine;

/// <summary>
/// Names something that is made or read only when somebody asks for it. The work runs in the background; whoever waits
/// hears of it in a later frame, never inside the call that began it. It is released with its scene at the latest.
/// </summary>
public sealed class AssetReference<T>(string key) : IReleasable
    where T : class
{
    AssetLoad<T>? load;

    public string Key { get; } = key;

    /// <summary>A provider exists for the key's prefix. A wrong key shows only when it is loaded.</summary>
    public bool IsValid => AssetSource<T>.Find(Key) != null;

    /// <summary>None until a load has succeeded.</summary>
    public T? Asset => Operation?.Result;

    /// <summary>The load under way, or the one that succeeded. A failed one leaves none, so that the next try begins anew.</summary>
    public AssetLoad<T>? Operation => load is { Done: true, Succeeded: false } ? null : load;

    /// <summary>A load has begun since the last release, whatever came of it.</summary>
    public bool WasAskedFor => load != null;

    /// <summary>Joins a load that is already under way.</summary>
    public AssetLoad<T> Load()
    {
        Assets.Held.Add(this);
        return Operation ?? (load = new(Key));
    }

    public void Release()
    {
        Assets.Held.Remove(this);
        if (load is { Result: IDisposable asset })
        {
            asset.Dispose();
        }
        load = null;
    }

    public override string ToString() => Key;
}
