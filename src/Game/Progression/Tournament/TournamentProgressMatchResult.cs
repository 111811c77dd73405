namespace Strikora.Progression;

/// <summary>One leg of a tie. "Home" is the tie's first team, whichever of the two played at home.</summary>
[Saved]
public sealed class TournamentProgressMatchResult(int homeGoals, int awayGoals, int winner)
{
    TournamentProgressMatchResult()
        : this(0, 0, 0) { }

    public int HomeGoals { get; private set; } = homeGoals;
    public int AwayGoals { get; private set; } = awayGoals;

    /// <summary>Who won the shoot-out that ended it: 1 the first team, 2 the second, 0 for none.</summary>
    public int Winner { get; private set; } = winner;

    public void Set(int home, int away, int winner)
    {
        HomeGoals = home;
        AwayGoals = away;
        Winner = winner;
    }
}
