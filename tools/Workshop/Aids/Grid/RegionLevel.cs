namespace Strikora.Workshop;

/// <summary>
/// How much a cell of the AI's grid attracts a player: not at all, somewhat, as one of the best cells, or as the cell to
/// which the player is sent.
/// </summary>
enum RegionLevel
{
    Low = 0,
    Medium = 1,
    High = 2,
    VeryHigh = 3,
}
