using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>A level of the league of champions. A locked level has a faint disc and a faint selection marker.</summary>
public sealed class LoCNode(Colour colour, string wonIcon) : CupLevelNode(colour, MarkStyle.LoC, wonIcon)
{
    protected override Colour BallTint => Core.CareerColor;

    protected override (Colour Fill, Colour Edge, float EdgeWidth) Plate =>
        State == NodeState.Locked ? base.Plate with { Fill = base.Plate.Fill.Fade(NodeMarks.LockedAlpha) } : base.Plate;

    protected override void DrawSelector(Brush brush, Outline outline) =>
        Marks.DrawSelector(brush, outline, State == NodeState.Locked ? NodeMarks.LockedAlpha : 1);
}
