namespace Engine;

/// <summary>
/// Profiling sections on the game's thread, for tools that find out what made a frame long. Without a watcher they cost
/// almost nothing.
/// </summary>
public static class Turns
{
    public static ITurnWatcher? Watcher { get; set; }

    /// <summary>Begins a section that lasts until it is disposed. Sections may nest.</summary>
    public static Turn Of(string what, object? whose = null)
    {
        Watcher?.Begins(what, whose);
        return default;
    }

    public readonly ref struct Turn
    {
        public void Dispose() => Watcher?.Ends();
    }
}
