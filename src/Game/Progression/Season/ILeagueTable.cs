namespace Strikora.Progression;

/// <summary>A table of teams, sorted by their results.</summary>
public interface ILeagueTable
{
    SeasonProgressTeam? GetTeamById(int id);
    void Sort();
}
