namespace Strikora.Progression;

/// <summary>Names for the computer's players on the ladder of the daily challenges.</summary>
public sealed class LadderNameDatabase
{
    public string[]? Names { get; init; }

    public int Size => Names?.Length ?? 0;
    public string GetRandomName => Names![GameRandom.Range(0, Names.Length)];
}
