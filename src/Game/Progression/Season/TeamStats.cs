namespace Strikora.Progression;

/// <summary>Statistics of a team's footballers in a competition.</summary>
[Saved]
public sealed class TeamStats(int teamId, GameType type)
{
    TeamStats()
        : this(0, GameType.Unknown) { }

    public int TeamId { get; private set; } = teamId;
    public GameType GameType { get; private set; } = type;
    Dictionary<int, PlayerStats> playerStats = new(11);

    public void AddPlayer(int playerId) => playerStats.TryAdd(playerId, new(playerId));

    public PlayerStats? GetStatsForPlayer(int id) => playerStats.GetValueOrDefault(id);

    /// <summary>Counts a match for the given players. Those without statistics are ignored.</summary>
    public void AddMatchPlayedFor(IEnumerable<int>? players)
    {
        foreach (int id in players ?? [])
        {
            GetStatsForPlayer(id)?.AddMatchPlayed();
        }
    }
}
