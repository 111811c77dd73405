namespace Strikora.Stage;

/// <summary>The command line asks for something impossible. The message says what.</summary>
sealed class UsageException(string message) : Exception(message);
