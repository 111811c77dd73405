namespace Engine;

/// <summary>Loads assets by key.</summary>
public static class Assets
{
    static readonly List<Action> preparations = [];
    static Task preparing = Task.CompletedTask;

    /// <summary>Tests make loads fail here: an exception for the keys that shall, none for the others.</summary>
    public static Func<string, Exception?>? Fault { get; set; }

    /// <summary>The references that have been loaded and not yet released.</summary>
    internal static HashSet<IReleasable> Held { get; } = [];

    /// <summary>Definitions live for ever; the pictures that one scene has loaded through them must not.</summary>
    internal static void ReleaseAll()
    {
        foreach (var reference in Held.ToArray())
        {
            reference.Release();
        }
    }

    /// <summary>Loads synchronously. Null when no asset of this type has the key.</summary>
    public static T? Get<T>(string key)
        where T : class
    {
        try
        {
            return AssetSource<T>.Find(key)?.Invoke(key);
        }
        catch (Exception e) when (e is IOException or KeyNotFoundException)
        {
            Log.Warning($"The asset \"{key}\" could not be loaded: {e.Message}");
            return null;
        }
    }

    /// <summary>Something that <see cref="Prepare"/> does beforehand, on a thread of its own.</summary>
    public static void PreparedBy(Action work) => preparations.Add(work);

    /// <summary>Gets ready what the first loads would wait for. The game can go on without it; who asks again waits for the rest.</summary>
    public static BackgroundWork Prepare()
    {
        if (Fault?.Invoke("") is { } fault)
        {
            return new(Task.FromException(fault));
        }
        if (preparations.Count > 0)
        {
            preparing = Task.WhenAll(preparations.Select(Task.Run).Append(preparing).ToArray());
        }
        preparations.Clear();
        return new(preparing);
    }
}
