namespace Strikora.Workshop;

/// <summary>How much a cell attracts a player: not at all, somewhat, as one of his best, as the one he is sent to.</summary>
enum RegionLevel
{
    Low = 0,
    Medium = 1,
    High = 2,
    VeryHigh = 3,
}
