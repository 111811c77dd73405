namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>Set by whoever publishes the game; links to it do nothing while it is empty.</summary>
    public static string PrivacyPolicyUrl { get; set; } = "";
}
