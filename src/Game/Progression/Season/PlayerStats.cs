namespace Strikora.Progression;

/// <summary>A player's record in a season or a tournament.</summary>
[Saved]
public sealed class PlayerStats(int playerId)
{
    PlayerStats()
        : this(0) { }

    public int PlayerId { get; private set; } = playerId;
    public int MatchesPlayed { get; private set; }
    public int Goals { get; private set; }
    public int Assists { get; private set; }

    public void AddMatchPlayed() => MatchesPlayed++;

    public void AddMatchStats(int goals, int assists, bool addMatchesPlayed)
    {
        if (addMatchesPlayed)
        {
            MatchesPlayed++;
        }
        Goals += goals;
        Assists += assists;
    }
}
