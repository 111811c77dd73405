using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The first node of a cup, where the player picks his team. It then shows that team.</summary>
public sealed class CupTeamNode : MapNode, ICupNode
{
    readonly NodeBadge repeatable;

    public CupTeamNode(Colour colour)
        : base(default, colour)
    {
        Icon = "shirt";
        repeatable = Add(new NodeBadge(Place.TopRight(-18, -6, 56, 56)));
    }

    public void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock)
    {
        State = item.StateOnMap(forceLock);
        var team = State == NodeState.Done ? myTeam : null;
        Picture = team?.Badge;
        Text = team?.ShortName ?? Loc.Get("label_pickteam");
        repeatable.Shown = team != null && !HasMark;
    }

    /// <summary>The cup is won and can be played again with another team.</summary>
    public void ExclPointActive(bool active)
    {
        HasMark = active;
        Beckons = active;
        repeatable.Shown = Picture != null && !active;
    }

    public void RepeatAnimation() => repeatable.RepeatAnimation();
}
