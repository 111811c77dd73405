namespace Strikora.Match;

/// <summary>
/// Sipka, "arrow": the three chevrons under the controlled player. The first marks him, the other two his sprint, and
/// their colour tells how much breath he has left.
/// </summary>
public sealed class Sipka : Component
{
    public SceneObject? prvaSipka, druhaSipka, tretiaSipka;

    /// <summary>The first chevron alone, or none.</summary>
    public void ToggleSipkaEnabled(bool b)
    {
        if (prvaSipka == null) return;
        prvaSipka.SetActive(b);
        druhaSipka?.SetActive(false);
        tretiaSipka?.SetActive(false);
    }

    public void Sprint(bool b)
    {
        druhaSipka?.SetActive(b);
        tretiaSipka?.SetActive(b);
    }

    public void StaminaIndication(float staminaPerc) => throw new NotImplementedException();
}
