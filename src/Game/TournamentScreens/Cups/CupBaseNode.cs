using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>A node on a cup's map that isn't a match: a level, the choice of a team or the trophy.</summary>
public abstract class CupBaseNode(Colour colour, MarkStyle style) : MapNode(default, colour), ICupNode
{
    protected const float SelectorGap = 20;

    public float WaveAlpha => HasWave ? Marks.WaveAlpha(Selected) : 0;

    protected NodeMarks Marks { get; } = new(style, colour);

    protected virtual bool HasWave => State == NodeState.Open || Beckons;

    public abstract void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock);

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        Marks.Advance(seconds);
    }

    protected override void DrawRings(Brush brush, Vector2 middle)
    {
        var outline = Outline.Circle(middle, Diameter);
        Marks.DrawWave(brush, outline, WaveAlpha);
        if (Selected)
        {
            DrawSelector(brush, outline.Outset(SelectorGap));
        }
    }

    protected virtual void DrawSelector(Brush brush, Outline outline) => Marks.DrawSelector(brush, outline);
}
