namespace Strikora.Stage;

/// <summary>One line of a script: when, what, and its words.</summary>
sealed record Step(double At, string What, string[] Words, int Line)
{
    public string Text { get; } = string.Join(' ', Words);
}
