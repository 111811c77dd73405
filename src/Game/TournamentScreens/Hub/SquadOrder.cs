namespace Strikora.TournamentScreens;

/// <summary>The value by which the team hub's statistics are sorted.</summary>
public enum SquadOrder
{
    Formation,
    Points,
    Goals,
    Assists,
}
