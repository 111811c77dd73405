namespace Strikora.TournamentScreens;

/// <summary>
/// How a cup highlights its selected node: a pulsing marker around the node, and rings that grow out of it.
/// </summary>
/// <param name="PulseSpeed">
/// Speed at which the pulsing marker grows, as a fraction of the usual marker size per second.
/// </param>
/// <param name="MaxPulseGrowth">Maximum growth of the pulsing marker, as a fraction of the usual marker size.</param>
/// <param name="SelectedRippleOpacity">Opacity (0 to 1) of the rings that grow out of the selected node.</param>
/// <param name="MarkerColour">Colour of the marker; null for the node's own colour.</param>
public sealed record NodeHighlightStyle(
    float PulseSpeed,
    float MaxPulseGrowth,
    float SelectedRippleOpacity,
    Colour? MarkerColour = null
)
{
    public static readonly NodeHighlightStyle Copa = new(
        PulseSpeed: .33f,
        MaxPulseGrowth: .133f,
        SelectedRippleOpacity: 0
    );
    public static readonly NodeHighlightStyle Euro = new(
        PulseSpeed: .167f,
        MaxPulseGrowth: .067f,
        SelectedRippleOpacity: 0
    );
    public static readonly NodeHighlightStyle LoC = Copa with
    {
        SelectedRippleOpacity = .4f,
        MarkerColour = Core.CareerColor,
    };
}
