namespace Strikora.Match;

/// <summary>Who took part in this match, and his goals and assists.</summary>
public sealed class MatchStats
{
    readonly Dictionary<int, PlayerMatchStats> playerStats = new(Game.NumPlayersPerTeam);

    /// <summary>Hráči v zápase: the ids of those who played, by the id of their team.</summary>
    readonly Dictionary<int, List<int>> hraciVZapase = new(2);

    public void AddPlayer(int teamId, int playerId)
    {
        if (!hraciVZapase.TryGetValue(teamId, out var players))
        {
            hraciVZapase[teamId] = players = new(Game.NumPlayersPerTeam);
        }
        players.Add(playerId);
    }

    /// <summary>None for a team that didn't play.</summary>
    public IEnumerable<int>? PlayersOf(int teamId) => hraciVZapase.GetValueOrDefault(teamId);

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
