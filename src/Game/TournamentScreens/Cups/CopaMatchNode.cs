using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The card of a Copa match. The match to be played next is larger and has a ball between the flags.</summary>
public sealed class CopaMatchNode : NationsMatchNode
{
    const float OpenZoom = .85f;
    const float OtherZoom = .7f;

    readonly IconSpin spin = new();
    readonly NodeBadge done;

    public CopaMatchNode(Colour colour)
        : base(colour, MarkStyle.Copa) => done = Add(new NodeBadge(Place.TopRight(-44, -26, 72, 72)) { IsDone = true });

    protected override Colour BgLocked => new(6, 40, 34);
    protected override float LockedNameAlpha => Colours.LockedShare;

    protected override void Show(CupMatchProgressNode match, TeamDefinition? myTeam)
    {
        base.Show(match, myTeam);
        RestZoom = State == NodeState.Open ? OpenZoom : OtherZoom;
        done.Shown = State == NodeState.Done;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        spin.Advance(seconds);
    }

    protected override void DrawCard(Brush brush, Area card)
    {
        base.DrawCard(brush, card);
        if (State == NodeState.Open)
        {
            spin.DrawBall(brush, BodyPlace(0, 0).In(Size).Middle, 92);
        }
    }
}
