using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The trophies behind one tab of the trophy room.</summary>
public sealed class TrophyShelf
{
    public required Tab Tab { get; init; }

    /// <summary>Mark on the tab that is visible while a trophy can be claimed.</summary>
    public required Element Mark { get; init; }
    public required ScrollView List { get; init; }
    public required IReadOnlyList<Trophy> Trophies { get; init; }

    /// <summary>
    /// Whether the shelf has already been shown during this visit. Its trophies slide in only the first time.
    /// </summary>
    public bool WasShown { get; set; }

    public Trophy? FirstClaimable => Trophies.FirstOrDefault(trophy => trophy.CanBeClaimed);
}
