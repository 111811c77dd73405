using Engine.Drawing;

namespace Strikora.TournamentScreens;

/// <summary>
/// How a cup highlights its selected node: a pulsing marker around the node, and rings that grow out of it.
/// </summary>
/// <param name="PulseSpeed">
/// Speed of the pulse: growth per second as a fraction of the marker's size on a round node.
/// </param>
/// <param name="PulseSize">
/// Maximum growth of the marker before it shrinks again, as a fraction of its size on a round node.
/// </param>
/// <param name="SelectedWaveAlpha">Opacity (0 to 1) of the rings that grow out of the selected node.</param>
/// <param name="SelectorColour">Colour of the marker; null for the node's own colour.</param>
public sealed record MarkStyle(
    float PulseSpeed,
    float PulseSize,
    float SelectedWaveAlpha,
    Colour? SelectorColour = null
)
{
    public static readonly MarkStyle Copa = new(PulseSpeed: .33f, PulseSize: .133f, SelectedWaveAlpha: 0);
    public static readonly MarkStyle Euro = new(PulseSpeed: .167f, PulseSize: .067f, SelectedWaveAlpha: 0);
    public static readonly MarkStyle LoC = Copa with { SelectedWaveAlpha = .4f, SelectorColour = Core.CareerColor };
}
