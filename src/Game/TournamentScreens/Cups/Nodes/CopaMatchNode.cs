using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The card of a Copa match. The match to be played next is larger and has a ball between the flags.</summary>
public sealed class CopaMatchNode : NationsMatchNode
{
    const float OpenMatchScale = .85f;
    const float OtherMatchScale = .7f;

    readonly SpinningBall spinningBall = new();
    readonly NodeBadge done;

    public CopaMatchNode(Colour colour)
        : base(colour, NodeHighlightStyle.Copa) =>
        done = Add(new NodeBadge(Place.TopRight(-44, -26, 72, 72)) { IsDone = true });

    protected override Colour LockedColour => new(6, 40, 34);
    protected override float LockedNameAlpha => Colours.LockedOpacity;

    protected override void Show(CupMatchProgressNode match, TeamDefinition? myTeam)
    {
        base.Show(match, myTeam);
        RestScale = State == NodeState.Open ? OpenMatchScale : OtherMatchScale;
        done.Shown = State == NodeState.Done;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        spinningBall.Advance(seconds);
    }

    protected override void DrawCard(Brush brush, Rect card)
    {
        base.DrawCard(brush, card);
        if (State == NodeState.Open)
        {
            spinningBall.DrawBall(brush, PlaceBelowHeader(0, 0).RectIn(Size).Centre, 92);
        }
    }
}
