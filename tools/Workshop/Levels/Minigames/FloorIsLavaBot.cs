using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs to the centre of the white tile, and from there to the next.</summary>
sealed class FloorIsLavaBot : Bot<FloorIsLava>
{
    protected override IEnumerable Play() => RunTo(Level.NextTile.Position, maxDistance: 3);
}
