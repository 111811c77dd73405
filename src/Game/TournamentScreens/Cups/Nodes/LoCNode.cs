using Engine.Interface;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>A level of the league of champions. A locked level has a faint disc and a faint selection marker.</summary>
public sealed class LoCNode(Colour colour, string wonIcon) : CupLevelNode(colour, NodeHighlightStyle.LoC, wonIcon)
{
    protected override Colour BallTint => Core.CareerColor;

    protected override (Colour Fill, Colour Edge, float EdgeWidth) DiscStyle =>
        State == NodeState.Locked
            ? base.DiscStyle with
            {
                Fill = base.DiscStyle.Fill.ScaleAlpha(NodeHighlights.LockedMarkerOpacity),
            }
            : base.DiscStyle;

    protected override void DrawSelectionMarker(Brush brush, Outline outline) =>
        Highlights.DrawSelectionMarker(
            brush,
            outline,
            State == NodeState.Locked ? NodeHighlights.LockedMarkerOpacity : 1
        );
}
