namespace Engine;

/// <summary>
/// Resets all static state that holds what a player has saved or chosen. Each class with such state registers in its
/// static constructor, so that tests and tools can restart the game within one process.
/// </summary>
public static class Caches
{
    static readonly List<Action> resetActions = [];

    public static void Register(Action reset)
    {
        lock (resetActions)
        {
            resetActions.Add(reset);
        }
    }

    /// <summary>Clears all cached data. The next use reads the data folder again.</summary>
    public static void Reset()
    {
        Action[] all;
        lock (resetActions)
        {
            all = [.. resetActions];
        }
        foreach (var reset in all)
        {
            reset();
        }
    }
}
