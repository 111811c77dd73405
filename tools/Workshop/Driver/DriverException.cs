namespace Strikora.Workshop;

/// <summary>
/// Thrown when the game doesn't reach the state that its driver waits for, or isn't in the state that it needs.
/// </summary>
public sealed class DriverException(string message) : Exception(message);
