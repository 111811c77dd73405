namespace Strikora.Progression;

/// <summary>What a cup match meant: won, not won before, and whether it was the final.</summary>
public readonly record struct CupResult(bool Won, bool IsFirst, bool WinsCup);
