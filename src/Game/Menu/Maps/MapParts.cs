using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>What every map screen is made of.</summary>
public sealed class MapParts
{
    public required ScreenCanvas Canvas { get; init; }
    public required MapView Map { get; init; }
    public required MapPanel Panel { get; init; }

    // On the panel.
    public required Label Title { get; init; }
    public required PlayButton PlayButton { get; init; }

    /// <summary>The line below the button: why it costs more than usual, or why it is locked.</summary>
    public required Label PlayNote { get; init; }

    public required Button KitButton { get; init; }
}
