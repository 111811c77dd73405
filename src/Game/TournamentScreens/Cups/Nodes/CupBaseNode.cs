using Engine.Interface;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>A node on a cup's map that isn't a match: a level, the choice of a team or the trophy.</summary>
public abstract class CupBaseNode(Colour colour, NodeHighlightStyle style) : MapNode(default, colour), ICupNode
{
    protected const float SelectionMarkerGap = 20;

    public float RippleOpacity => SendsRings ? Highlights.RippleOpacity(Selected) : 0;

    protected NodeHighlights Highlights { get; } = new(style, colour);

    protected virtual bool SendsRings => State == NodeState.Open || AlwaysSendsRings;

    public abstract void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock);

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        Highlights.Advance(seconds);
    }

    protected override void DrawRings(Brush brush, Vector2 middle)
    {
        var outline = Outline.Circle(middle, Diameter);
        Highlights.DrawRipple(brush, outline, RippleOpacity);
        if (Selected)
        {
            DrawSelectionMarker(brush, outline.ExpandedBy(SelectionMarkerGap));
        }
    }

    protected virtual void DrawSelectionMarker(Brush brush, Outline outline) =>
        Highlights.DrawSelectionMarker(brush, outline);
}
