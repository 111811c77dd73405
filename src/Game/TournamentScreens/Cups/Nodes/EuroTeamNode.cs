using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The node on the Euro's map where the player chooses a team.</summary>
public sealed class EuroTeamNode(Colour colour) : CupTeamNode(colour, NodeHighlightStyle.Euro)
{
    const float FlagSize = 96;

    protected override void DrawSymbol(Brush brush, Vector2 middle)
    {
        if (Picture != null)
        {
            FlagShadow.Draw(brush, Rect.CentredAt(middle, FlagSize, FlagSize));
        }
        base.DrawSymbol(brush, middle);
    }
}
