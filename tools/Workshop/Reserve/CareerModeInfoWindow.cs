using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The base of the popups that tell about a level before one plays it.</summary>
public class CareerModeInfoWindow : GameWindow
{
    const float GlowTurn = 4;

    public Label? title;
    public Label? gameMode;
    public Image? image;
    public CoinsButton? coinsButton;
    public CareerModeInfoRank[] ranks = [];

    /// <summary>Turns behind the picture.</summary>
    public Element? glowik;

    protected override void OnUpdate()
    {
        if (!IsHidden && glowik is { Shown: true } glow)
        {
            glow.Turn -= GlowTurn * Time.Delta;
        }
    }
}
