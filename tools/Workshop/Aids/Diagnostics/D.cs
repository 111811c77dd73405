using System.Diagnostics;

namespace Strikora.Workshop.Diagnostics;

/// <summary>Short methods for writing to the log.</summary>
public static class D
{
    public static void Trace(string msg) => Engine.Log.Info(msg);

    public static void Trace(string msg, SceneObject obj) => Engine.Log.Info($"{obj.Name}: {msg}");

    public static void Log(string msg) => Engine.Log.Info(msg);

    public static void Log(string msg, string name) => Engine.Log.Info(WithOrigin(msg, name));

    public static void Warning(string msg) => Engine.Log.Warning(msg);

    public static void Error(string msg) => Engine.Log.Error(msg);

    public static void Error(string msg, string name) => Engine.Log.Error(WithOrigin(msg, name));

    public static void Assert(bool condition, string message)
    {
        if (condition)
        {
            return;
        }
        Engine.Log.Error(message);
        BreakInDebugger();
    }

    public static void Assert(bool condition, string message, string name)
    {
        if (!condition)
        {
            BreakInDebugger();
        }
    }

    static string WithOrigin(string msg, string name) => $"{Time.Frame} - {name}: {msg}";

    /// <summary>Pauses in an attached debugger. Without one, pausing would end the program.</summary>
    static void BreakInDebugger()
    {
        if (Debugger.IsAttached)
        {
            Debugger.Break();
        }
    }
}
