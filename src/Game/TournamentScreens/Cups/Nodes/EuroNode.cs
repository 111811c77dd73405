using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>A level of the Euro. An open level is larger than the others, and a level won with all stars is gold.</summary>
public sealed class EuroNode(Colour colour, string wonIcon) : CupLevelNode(colour, NodeHighlightStyle.Euro, wonIcon)
{
    const float OpenLevelScale = 1.2f;

    protected override Colour AllStarsColour => Colours.Reward;

    public override void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock)
    {
        base.Setup(item, myTeam, forceLock);
        RestScale = State == NodeState.Open ? OpenLevelScale : 1;
    }
}
