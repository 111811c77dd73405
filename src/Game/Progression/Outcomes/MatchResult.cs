namespace Strikora.Progression;

/// <summary>
/// Result of a match from the player's side. After a shoot-out, the score is that of the shoot-out; the match goals are
/// those scored before it, plus one for the winner.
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
    public bool HasMoreMatchGoals => MyMatchGoals > TheirMatchGoals;
}
