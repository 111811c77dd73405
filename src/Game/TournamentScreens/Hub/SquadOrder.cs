namespace Strikora.TournamentScreens;

/// <summary>What the hub's statistics are sorted by.</summary>
public enum SquadOrder
{
    Formation,
    Points,
    Goals,
    Assists,
}
