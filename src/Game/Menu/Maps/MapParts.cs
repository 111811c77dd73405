using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The parts of a map screen, which all modes on a map have in common.</summary>
public sealed class MapParts
{
    public required ScreenCanvas Canvas { get; init; }
    public required MapView Map { get; init; }
    public required MapPanel Panel { get; init; }

    // The panel's title and play button.
    public required Label Title { get; init; }
    public required PlayButton PlayButton { get; init; }

    /// <summary>The line below the play button, which says why playing costs more than usual or is locked.</summary>
    public required Label PlayButtonNote { get; init; }

    public required Button KitButton { get; init; }
}
