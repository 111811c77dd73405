namespace Strikora.Progression;

/// <summary>Result of one leg of a tie. "Home" stands for the tie's first team, even if it played away.</summary>
[Saved]
public sealed class TournamentProgressMatchResult(int homeGoals, int awayGoals, int winner)
{
    TournamentProgressMatchResult()
        : this(0, 0, 0) { }

    public int HomeGoals { get; private set; } = homeGoals;
    public int AwayGoals { get; private set; } = awayGoals;

    /// <summary>Winner of the shoot-out after the leg: 1 the first team, 2 the second, 0 none.</summary>
    public int Winner { get; private set; } = winner;

    public void Set(int home, int away, int winner)
    {
        HomeGoals = home;
        AwayGoals = away;
        Winner = winner;
    }
}
