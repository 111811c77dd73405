namespace Strikora.Progression;

/// <summary>
/// Result of a cup match: whether the player has won it, whether it wasn't completed before, and whether the player has
/// won the cup.
/// </summary>
public readonly record struct CupResult(bool Won, bool WasNotCompletedBefore, bool WinsCup);
