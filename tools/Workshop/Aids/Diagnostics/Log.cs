namespace Strikora.Workshop.Diagnostics;

/// <summary>Writes log entries about a match. Some begin with a category: STATE, VAR or GAME.</summary>
public static class Log
{
    public static void Message(string text) => Engine.Log.Info(text);

    public static void State(string text) => Engine.Log.Info("STATE" + text);

    public static void Var(string text) => Engine.Log.Info("VAR" + text);

    public static void Game(string text) => Engine.Log.Info("GAME" + text);

    public static void Error(string text) => Engine.Log.Error(text);

    public static void Warning(string text) => Engine.Log.Warning(text);
}
