namespace Strikora.Progression;

/// <summary>A tie of the knock-out bracket, over two legs except for the final.</summary>
[Saved]
public sealed class TournamentProgressMatch(int stage, int firstTeam, int secondTeam, bool hasTwoMatches)
    : IScheduledGame
{
    TournamentProgressMatch()
        : this(0, 0, 0, false) { }

    /// <summary>Round of the tie, from 0 (round of 16) to 3 (final).</summary>
    public int Stage { get; private set; } = stage;
    public int FirstTeamGroupNum { get; private set; }
    public int FirstTeamGroupPos { get; private set; }
    public int SecondTeamGroupNum { get; private set; }
    public int SecondTeamGroupPos { get; private set; }
    public int FirstTeamID { get; private set; } = firstTeam;
    public int SecondTeamID { get; private set; } = secondTeam;
    int winnerID;
    public TournamentProgressMatchResult? FirstGame { get; private set; }
    public TournamentProgressMatchResult? SecondGame { get; private set; }
    public bool HasTwoMatches { get; private set; } = hasTwoMatches;

    public int Round => Stage;
    public int HomeTeamId => FirstTeamID;
    public int AwayTeamId => SecondTeamID;

    public bool Has(int team) => FirstTeamID == team || SecondTeamID == team;

    public bool WasPlayed => FirstGame != null && (!HasTwoMatches || SecondGame != null);
    public TournamentProgressMatchResult? LastGame => SecondGame ?? FirstGame;

    /// <summary>Enters the result of the next leg. Does nothing if all legs are played.</summary>
    public void AddResult(int home, int away, int forcedWinner)
    {
        if (FirstGame == null)
        {
            FirstGame = new(home, away, forcedWinner);
        }
        else if (!WasPlayed)
        {
            SecondGame = new(home, away, forcedWinner);
        }
    }

    /// <summary>Id of the team that advances, or 0 while the tie is level. Once known, it is stored.</summary>
    public int WinnerID => winnerID != 0 ? winnerID : winnerID = GetWinner();

    public int GetWinner()
    {
        if (FirstGame == null)
        {
            return 0;
        }
        if (SecondGame is { Winner: not 0 })
        {
            return SecondGame.Winner == 1 ? FirstTeamID : SecondTeamID;
        }
        int lead = FirstGame.HomeGoals - FirstGame.AwayGoals + (SecondGame?.HomeGoals - SecondGame?.AwayGoals ?? 0);
        return lead > 0 ? FirstTeamID
            : lead < 0 ? SecondTeamID
            : 0;
    }
}
