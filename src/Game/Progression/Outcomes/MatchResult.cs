namespace Strikora.Progression;

/// <summary>
/// Result of a match from the player's side. After a shoot-out, the score is that of the shoot-out; the credited goals
/// are those of the match, with one more for the winner.
/// </summary>
public readonly record struct MatchResult(
    int MyScore,
    int TheirScore,
    int MyCreditedGoals,
    int TheirCreditedGoals,
    bool WasShootout
)
{
    public bool Won => MyScore > TheirScore;
    public bool WonByCreditedGoals => MyCreditedGoals > TheirCreditedGoals;
}
