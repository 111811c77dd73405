using Engine.Drawing;

namespace Strikora.TournamentScreens;

/// <summary>How a cup draws the marker round its selected node, and what becomes of that node's wave.</summary>
/// <param name="PulseSpeed">The marker's growth in a second, as a share of a round node's marker.</param>
/// <param name="PulseSize">How far it grows before it shrinks again.</param>
/// <param name="SelectedWaveAlpha">0 stops the wave of the selected node.</param>
/// <param name="SelectorColour">None takes the node's own colour.</param>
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
