namespace Strikora.Match;

/// <summary>The space behind a goal line, beside and above the goal: a ball in there is out.</summary>
public sealed class BehindGoal : Component
{
    public required Branka branka;
    public Branka? Branka => branka.IfAlive();
}
