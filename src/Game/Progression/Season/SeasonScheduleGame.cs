namespace Strikora.Progression;

/// <summary>A match of a league or a group.</summary>
[Saved]
public sealed class SeasonScheduleGame(int round, int homeTeamId, int awayTeamId) : IScheduledGame
{
    SeasonScheduleGame()
        : this(0, 0, 0) { }

    /// <summary>The match day, from 1.</summary>
    public int Round { get; private set; } = round;
    public int HomeTeamId { get; private set; } = homeTeamId;
    public int AwayTeamId { get; private set; } = awayTeamId;
    public int HomeScore { get; private set; }
    public int AwayScore { get; private set; }
    public bool WasPlayed { get; private set; }

    [field: NonSerialized]
    public int Group { get; private set; }

    /// <summary>Whether one of the teams has no opponent on this match day.</summary>
    public bool IsDummy => HomeTeamId == 0 || AwayTeamId == 0;

    public void SetGroup(int g) => Group = g;

    public void SetScore(int home, int away)
    {
        HomeScore = home;
        AwayScore = away;
        WasPlayed = true;
    }

    /// <summary>Simulates the result.</summary>
    public void AutoPlay()
    {
        Utils.AutoPlayGame(HomeTeamId, AwayTeamId, out int home, out int away);
        SetScore(home, away);
    }
}
