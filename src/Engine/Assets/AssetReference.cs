namespace Engine;

/// <summary>
/// Refers to an asset by its key. The asset is loaded on demand, in the background, and released with its scene or earlier.
/// </summary>
public sealed class AssetReference<T>(string key) : IReleasable
    where T : class
{
    AssetLoad<T>? load;

    public string Key { get; } = key;

    /// <summary>
    /// Whether the prefix of the key is known. The rest of the key is checked only when the asset is loaded.
    /// </summary>
    public bool IsValid => AssetSource<T>.FindLoader(Key) != null;

    /// <summary>The loaded asset; null until a load has succeeded.</summary>
    public T? Asset => CurrentLoad?.Result;

    /// <summary>
    /// The load that is running or has succeeded. Null after a failed load, so that the next attempt starts a new one.
    /// </summary>
    public AssetLoad<T>? CurrentLoad => load is { IsDone: true, Succeeded: false } ? null : load;

    /// <summary>Whether a load has been started since the last release, successful or not.</summary>
    public bool WasRequested => load != null;

    /// <summary>Starts a load, or returns the one that is already running or done.</summary>
    public AssetLoad<T> Load()
    {
        Assets.LoadedReferences.Add(this);
        return CurrentLoad ?? (load = new(Key));
    }

    public void Release()
    {
        Assets.LoadedReferences.Remove(this);
        if (load is { Result: IDisposable asset })
        {
            asset.Dispose();
        }
        load = null;
    }

    public override string ToString() => Key;
}
