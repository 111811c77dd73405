namespace Strikora.Progression;

/// <summary>
/// Result of a match from the player's side. After a shoot-out, the score is that of the shoot-out; the credited goals
/// are those of the match, with one more for the winner.
/// </summary>
public readonly record struct MatchResult(int Mine, int Theirs, int CreditedMine, int CreditedTheirs, bool Shootout)
{
    public bool Won => Mine > Theirs;
    public bool CreditedWon => CreditedMine > CreditedTheirs;
}
