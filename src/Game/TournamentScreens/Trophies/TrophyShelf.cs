using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The trophies behind one tab of the trophy room.</summary>
public sealed class TrophyShelf
{
    public required Tab Tab { get; init; }

    /// <summary>On the tab, while a trophy waits to be claimed.</summary>
    public required Element Mark { get; init; }
    public required ScrollView List { get; init; }
    public required IReadOnlyList<Trophy> Trophies { get; init; }

    /// <summary>Its trophies slide in once for each visit of the room.</summary>
    public bool WasShown { get; set; }

    public Trophy? FirstWaiting => Trophies.FirstOrDefault(trophy => trophy.IsWaiting);
}
