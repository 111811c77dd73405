namespace Engine;

public sealed class AssetLoad<T> : BackgroundWork
    where T : class
{
    readonly Task<T> task;

    internal AssetLoad(string key)
        : this(StartTask(key)) { }

    AssetLoad(Task<T> task)
        : base(task) => this.task = task;

    public T? Result => Succeeded ? task.Result : null;

    static Task<T> StartTask(string key)
    {
        if (Assets.SimulatedError?.Invoke(key) is { } fault)
        {
            return Task.FromException<T>(fault);
        }
        return AssetSource<T>.FindLoader(key) is { } make
            ? Task.Run(() => make(key))
            : Task.FromException<T>(new KeyNotFoundException($"No provider is registered for the asset \"{key}\"."));
    }
}
