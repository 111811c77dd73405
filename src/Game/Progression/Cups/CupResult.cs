namespace Strikora.Progression;

/// <summary>
/// Result of the player's match in a cup. <see cref="WasNeededToAdvance"/> is false if the player had already advanced and
/// only played the match again.
/// </summary>
public readonly record struct CupResult(bool Won, bool WasNeededToAdvance, bool WinsCup);
