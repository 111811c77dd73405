using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// The three chevrons under the controlled player (Slovak for "arrow"). The first marks the player, the other two appear
/// during a sprint. Their colour shows the remaining stamina.
/// </summary>
public sealed class Sipka : Component
{
    public static readonly Colour FullStaminaColour = new(255, 224, 64);

    public required SpriteRenderer prvaSipka;
    public required SpriteRenderer druhaSipka;
    public required SpriteRenderer tretiaSipka;
    public Colour red = new(255, 70, 50);
    public Colour yellow = FullStaminaColour;
    public Colour color = FullStaminaColour;

    /// <summary>Shows the first chevron only, or none.</summary>
    public void ToggleSipkaEnabled(bool b)
    {
        prvaSipka.Enabled = b;
        Sprint(false);
    }

    public void Sprint(bool b)
    {
        druhaSipka.Enabled = b;
        tretiaSipka.Enabled = b;
    }

    public void StaminaIndication(float staminaPerc)
    {
        color = red.Lerp(yellow, staminaPerc);
        prvaSipka.Colour = color;
        druhaSipka.Colour = color;
        tretiaSipka.Colour = color;
    }
}
