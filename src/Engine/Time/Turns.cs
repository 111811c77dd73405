namespace Engine;

/// <summary>
/// Whose turn it is on the game's thread, for tools that ask what made a frame long. While nobody asks it costs next to
/// nothing.
/// </summary>
public static class Turns
{
    public static ITurnWatcher? Watcher { get; set; }

    /// <summary>A turn inside another one belongs to it.</summary>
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
