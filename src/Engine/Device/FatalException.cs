namespace Engine;

/// <summary>An error after which the game shows the message and ends.</summary>
public sealed class FatalException(string message, Exception cause) : Exception(message, cause);
