namespace Strikora.Match;

/// <summary>Goals and assists of this match, by player id.</summary>
public sealed class MatchStats
{
    readonly Dictionary<int, PlayerMatchStats> playerStats = new(Game.NumPlayersPerTeam);

    public PlayerMatchStats StatsFor(int playerId)
    {
        if (!playerStats.TryGetValue(playerId, out var stats))
        {
            playerStats[playerId] = stats = new();
        }
        return stats;
    }

    public void AddGoal(int playerId) => StatsFor(playerId).goals++;

    public void AddAssist(int playerId) => StatsFor(playerId).assists++;

    public int GetGoals(int playerId) => StatsFor(playerId).goals;

    public void Clear() => playerStats.Clear();

    /// <summary>Adds them to a squad's records; false when nobody in it has any.</summary>
    public bool ApplyTo(TeamStats team)
    {
        bool any = false;
        foreach (var (id, stats) in playerStats)
        {
            if (team.GetStatsForPlayer(id) is not { } record)
            {
                continue;
            }
            record.AddMatchStats(stats.goals, stats.assists, false);
            any = true;
        }
        return any;
    }
}
