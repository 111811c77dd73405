namespace Strikora.Workshop;

/// <summary>The game did not do in time what its driver waited for.</summary>
public sealed class DriverException(string message) : Exception(message);
