namespace Strikora.Progression;

/// <summary>A row of a league table.</summary>
[Saved]
public sealed class SeasonProgressTeam(int clubId, int groupNum = 0)
{
    SeasonProgressTeam()
        : this(0) { }

    /// <summary>Id of the club, or 0 for a free position.</summary>
    public int ClubId { get; private set; } = clubId;
    public int NumWins { get; private set; }
    public int NumLoses { get; private set; }
    public int NumDraws { get; private set; }
    public int GoalsForward { get; private set; }
    public int GoalsAgainst { get; private set; }

    [field: NonSerialized]
    public int GroupNum { get; } = groupNum;

    public int NumMatches => NumWins + NumLoses + NumDraws;
    public int NumPoints => 3 * NumWins + NumDraws;
    public int GoalDiff => GoalsForward - GoalsAgainst;

    /// <summary>Adds the result of a match if this team has played in it.</summary>
    public void ApplyGame(SeasonScheduleGame game)
    {
        if (game.HomeTeamId == ClubId)
        {
            AddResult(game.HomeScore, game.AwayScore);
        }
        else if (game.AwayTeamId == ClubId)
        {
            AddResult(game.AwayScore, game.HomeScore);
        }
    }

    void AddResult(int own, int other)
    {
        if (own > other)
        {
            NumWins++;
        }
        else if (own < other)
        {
            NumLoses++;
        }
        else
        {
            NumDraws++;
        }
        GoalsForward += own;
        GoalsAgainst += other;
    }
}
