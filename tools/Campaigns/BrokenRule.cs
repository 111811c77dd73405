namespace Strikora.Campaigns;

/// <summary>Thrown when a simulated campaign breaks a rule of the game.</summary>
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
