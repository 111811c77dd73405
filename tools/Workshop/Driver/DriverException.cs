namespace Strikora.Workshop;

/// <summary>
/// Thrown when the game doesn't reach the state for which its driver waits, or isn't in the state that the driver needs.
/// </summary>
public sealed class DriverException(string message) : Exception(message);
