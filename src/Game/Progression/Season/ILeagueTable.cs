namespace Strikora.Progression;

/// <summary>Teams in the order of their results.</summary>
public interface ILeagueTable
{
    SeasonProgressTeam? GetTeamById(int id);
    void Sort();
}
