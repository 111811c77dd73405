namespace Engine;

/// <summary>A fault after which there is nothing left to play: the game says so and ends.</summary>
public sealed class FatalException(string message, Exception cause) : Exception(message, cause);
