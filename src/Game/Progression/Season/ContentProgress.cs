namespace Strikora.Progression;

/// <summary>Progress in a competition that also stores statistics of the footballers in the player's team.</summary>
public abstract class ContentProgress
{
    TeamStats[] stats = [];

    protected abstract string StatsFile { get; }

    public TeamStats? GetStatsForTeam(int teamId) => Array.Find(stats, s => s.TeamId == teamId);

    /// <summary>Id of the player's team according to the statistics, or 0 if there are none.</summary>
    public int TeamIdInStats => LoadStats() && stats is [var own, ..] ? own.TeamId : 0;

    public void SaveStats() => Core.Save(StatsFile, stats);

    /// <summary>
    /// Loads the statistics. The file is read again each time, because a match writes it through another object.
    /// </summary>
    public bool LoadStats()
    {
        if (!SaveFile.Read(StatsFile, out TeamStats[]? found))
        {
            return false;
        }
        stats = found;
        return true;
    }

    protected void CreateStats(int myTeam, GameType type)
    {
        var squad = new TeamStats(myTeam, type);
        foreach (var player in Database.Players.GetPlayersByTeamId(myTeam, reverse: false))
        {
            squad.AddPlayer(player.PlayerId);
        }
        stats = [squad];
    }
}
