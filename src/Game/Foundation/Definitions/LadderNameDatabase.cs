namespace Strikora.Foundation;

/// <summary>What the computer's players on the daily-challenge ladder are called.</summary>
public sealed class LadderNameDatabase
{
    public string[]? Names { get; init; }

    public int Size => Names?.Length ?? 0;
    public string GetRandomName => Names![Chance.Range(0, Names.Length)];
}
