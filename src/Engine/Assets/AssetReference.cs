namespace Engine;

/// <summary>
/// Names something that is made or read only when somebody asks for it. The work runs beside the game; whoever waits
/// hears of it in a later frame, never inside the call that began it.
/// </summary>
public sealed class AssetReference<T>(string key) where T : class
{
    public string Key { get; } = key;
    /// <summary>Somebody makes assets of its family; a key that leads nowhere shows when it is loaded.</summary>
    public bool IsValid => AssetSource<T>.Find(Key) != null;
    /// <summary>None until a load has succeeded.</summary>
    public T? Asset => Operation is { Done: true } done ? done.Result : null;
    /// <summary>The load that was begun last and not released; it may be done.</summary>
    public AssetLoad<T>? Operation { get; private set; }

    public AssetLoad<T> Load() => Operation ??= new AssetLoad<T>(Key);

    public void Release()
    {
        if (Operation is { Result: IDisposable asset }) asset.Dispose();
        Operation = null;
    }

    public override string ToString() => Key;
}
