namespace Strikora.Progression;

/// <summary>A competition that keeps the records of the player's own squad.</summary>
public abstract class ContentProgress
{
    TeamStats[] stats = [];

    protected abstract string StatsFile { get; }

    public TeamStats? GetStatsForTeam(int teamId) => Array.Find(stats, s => s.TeamId == teamId);

    /// <summary>The player's own team, as the records name it; 0 without them.</summary>
    public int RecordedTeam => LoadStats() && stats is [var own, ..] ? own.TeamId : 0;

    public void SaveStats() => Core.Save(StatsFile, stats);

    /// <summary>Reads the file anew each time, because the match writes it through an object of its own.</summary>
    public bool LoadStats()
    {
        if (!SaveFile.Read(StatsFile, out TeamStats[]? found))
        {
            return false;
        }
        stats = found;
        return true;
    }

    protected void TrackSquad(int myTeam, GameType type)
    {
        var squad = new TeamStats(myTeam, type);
        foreach (var player in Database.Players.GetPlayersByTeamId(myTeam, reverse: false))
        {
            squad.AddPlayer(player.PlayerId);
        }
        stats = [squad];
    }
}
