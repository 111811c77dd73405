namespace Strikora.Campaigns;

/// <summary>Thrown when a simulated campaign breaks a rule of the game.</summary>
sealed class BrokenRuleException(string message) : Exception(message)
{
    public static void ThrowUnless(bool holds, string message)
    {
        if (!holds)
        {
            throw new BrokenRuleException(message);
        }
    }
}
