namespace Strikora.Progression;

/// <summary>
/// A result from the player's side. After a shoot-out its winner is credited with one goal more than at the end of play.
/// </summary>
public readonly record struct MatchResult(int Mine, int Theirs, int CreditedMine, int CreditedTheirs, bool Shootout)
{
    public bool Won => Mine > Theirs;
    public bool CreditedWon => CreditedMine > CreditedTheirs;
}
