namespace Strikora.Stage;

/// <summary>One line of a script: its time, the name of the step, and the words after it.</summary>
sealed record ScriptStep(double StartSeconds, string Command, string[] Arguments, int Line)
{
    public string Text { get; } = string.Join(' ', Arguments);
}
