namespace Strikora.Stage;

/// <summary>One line of a script: its time, the name of the step, and the words after it.</summary>
sealed record Step(double At, string What, string[] Words, int Line)
{
    public string Text { get; } = string.Join(' ', Words);
}
