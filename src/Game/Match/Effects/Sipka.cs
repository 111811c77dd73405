using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Sipka, "arrow": the three chevrons under the controlled player. The first marks him, the other two his sprint, and
/// their colour tells how much breath he has left.
/// </summary>
public sealed class Sipka : Component
{
    public SpriteRenderer? prvaSipka;
    public SpriteRenderer? druhaSipka;
    public SpriteRenderer? tretiaSipka;
    public Colour red = new(255, 70, 50);
    public Colour yellow = new(255, 224, 64);
    public Colour color = new(255, 224, 64);

    /// <summary>The first chevron alone, or none.</summary>
    public void ToggleSipkaEnabled(bool b)
    {
        if (prvaSipka == null)
        {
            return;
        }
        prvaSipka.Enabled = b;
        Sprint(false);
    }

    public void Sprint(bool b)
    {
        if (druhaSipka != null)
        {
            druhaSipka.Enabled = b;
        }
        if (tretiaSipka != null)
        {
            tretiaSipka.Enabled = b;
        }
    }

    public void StaminaIndication(float staminaPerc)
    {
        color = red.Towards(yellow, staminaPerc);
        prvaSipka!.Colour = druhaSipka!.Colour = tretiaSipka!.Colour = color;
    }
}
