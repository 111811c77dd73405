namespace Engine;

/// <summary>
/// Resets all static state that holds what a player has saved or chosen. Each class with such state registers in its
/// static constructor, so that tests and tools can restart the game within one process.
/// </summary>
public static class Caches
{
    static readonly List<Action> resets = [];

    public static void Register(Action reset)
    {
        lock (resets)
        {
            resets.Add(reset);
        }
    }

    /// <summary>Clears all cached data. The next use reads the data folder again.</summary>
    public static void Reset()
    {
        Action[] all;
        lock (resets)
        {
            all = [.. resets];
        }
        foreach (var reset in all)
        {
            reset();
        }
    }
}
