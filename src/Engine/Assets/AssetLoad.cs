namespace Engine;

/// <summary>An asynchronous load of one asset.</summary>
public sealed class AssetLoad<T> : BackgroundWork
    where T : class
{
    readonly Task<T> work;

    internal AssetLoad(string key)
        : this(Begin(key)) { }

    AssetLoad(Task<T> work)
        : base(work) => this.work = work;

    public T? Result => Succeeded ? work.Result : null;

    static Task<T> Begin(string key)
    {
        if (Assets.Fault?.Invoke(key) is { } fault)
        {
            return Task.FromException<T>(fault);
        }
        return AssetSource<T>.Find(key) is { } make
            ? Task.Run(() => make(key))
            : Task.FromException<T>(new KeyNotFoundException($"No provider is registered for the asset \"{key}\"."));
    }
}
