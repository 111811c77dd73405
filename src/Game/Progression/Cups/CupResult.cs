namespace Strikora.Progression;

/// <summary>
/// Result of a cup match: whether the player has won it, whether the player still needed it to advance, and whether it has
/// won the cup.
/// </summary>
public readonly record struct CupResult(bool Won, bool WasNeededToAdvance, bool WinsCup);
