namespace Strikora.Stage;

/// <summary>The caller asked for something that can't be; the message says what.</summary>
sealed class UsageException(string message) : Exception(message);
