namespace Engine;

/// <summary>Something on its way from an asset source.</summary>
public sealed class AssetLoad<T> : Operation where T : class
{
    readonly Task<T> work;

    internal AssetLoad(string key)
    {
        work = AssetSource<T>.Find(key) is { } make ? Task.Run(() => make(key)) : Task.FromException<T>(new KeyNotFoundException($"Nothing provides \"{key}\"."));
        Scenes.Watch(this, () => work.IsCompleted);
    }

    public bool Succeeded => Done && work.IsCompletedSuccessfully;
    public T? Result => Succeeded ? work.Result : null;
    public Exception? Error => work.Exception?.InnerException;
}
