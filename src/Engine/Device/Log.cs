namespace Engine;

/// <summary>The log, written to standard error.</summary>
public static class Log
{
    public static Action<string, string> Writer { get; set; } =
        (level, text) => Console.Error.WriteLine($"{level}: {text}");

    public static void Info(string text) => Writer("info", text);

    public static void Warning(string text) => Writer("warning", text);

    public static void Error(string text) => Writer("error", text);
}
