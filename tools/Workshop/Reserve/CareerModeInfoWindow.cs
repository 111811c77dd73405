using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Base of the popups that describe a level before it is played.</summary>
public class CareerModeInfoWindow : GameWindow
{
    const float GlowDegreesPerSecond = 4;

    public Label? title;
    public Label? gameMode;
    public Image? image;
    public CoinsButton? coinsButton;
    public CareerModeInfoRank[] ranks = [];

    /// <summary>The glow that rotates behind the picture.</summary>
    public Element? glowik;

    protected override void OnUpdate()
    {
        if (!IsHidden && glowik is { Shown: true } glow)
        {
            glow.Rotation -= GlowDegreesPerSecond * Time.Delta;
        }
    }
}
