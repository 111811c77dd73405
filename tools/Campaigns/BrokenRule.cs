namespace Strikora.Campaigns;

/// <summary>Something happened that no player would accept.</summary>
sealed class BrokenRule(string what) : Exception(what)
{
    public static void Unless(bool holds, string what)
    {
        if (!holds)
        {
            throw new BrokenRule(what);
        }
    }
}
