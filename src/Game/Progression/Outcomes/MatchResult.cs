namespace Strikora.Progression;

/// <summary>
/// Result of a match from the player's side. After a shoot-out, the score is that of the shoot-out, and the match goals
/// include one more for the winner.
/// </summary>
public readonly record struct MatchResult(
    int MyScore,
    int TheirScore,
    int MyMatchGoals,
    int TheirMatchGoals,
    bool WasShootout
)
{
    public bool Won => MyScore > TheirScore;
    public bool WonByMatchGoals => MyMatchGoals > TheirMatchGoals;
}
