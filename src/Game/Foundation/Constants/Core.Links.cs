namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>
    /// Address of the privacy policy, to be set by whoever publishes the game. While it is empty, links to the policy
    /// do nothing.
    /// </summary>
    public static string PrivacyPolicyUrl { get; set; } = "";
}
