namespace Engine;

public static class Assets
{
    static readonly List<Action> preparations = [];
    static Task runningPreparations = Task.CompletedTask;

    /// <summary>
    /// Lets tests make loads fail: returns an exception for each key that should fail, and null for the others.
    /// </summary>
    public static Func<string, Exception?>? SimulatedError { get; set; }

    internal static HashSet<IReleasable> LoadedReferences { get; } = [];

    /// <summary>
    /// Releases all loaded references when a scene is replaced. Without this, its pictures would stay in memory for ever.
    /// </summary>
    internal static void ReleaseAll()
    {
        foreach (var reference in LoadedReferences.ToArray())
        {
            reference.Release();
        }
    }

    /// <summary>Loads an asset synchronously. Returns null when no asset of this type has the key.</summary>
    public static T? Get<T>(string key)
        where T : class
    {
        try
        {
            return AssetSource<T>.FindLoader(key)?.Invoke(key);
        }
        catch (Exception e) when (e is IOException or KeyNotFoundException)
        {
            Log.Warning($"The asset \"{key}\" could not be loaded: {e.Message}");
            return null;
        }
    }

    /// <summary>Registers work that <see cref="Prepare"/> does in advance, on a background thread.</summary>
    public static void AddPreparation(Action work) => preparations.Add(work);

    /// <summary>
    /// Starts the registered work in the background, so that later loads needn't wait for it. The result completes when all
    /// such work is done.
    /// </summary>
    public static BackgroundWork Prepare()
    {
        if (SimulatedError?.Invoke("") is { } fault)
        {
            return new(Task.FromException(fault));
        }
        if (preparations.Count > 0)
        {
            runningPreparations = Task.WhenAll(preparations.Select(Task.Run).Append(runningPreparations).ToArray());
        }
        preparations.Clear();
        return new(runningPreparations);
    }
}
