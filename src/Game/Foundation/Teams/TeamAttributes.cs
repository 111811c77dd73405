using System.Text.Json.Serialization;

namespace Strikora.Foundation;

/// <summary>How good a team is, 10 to 99 each.</summary>
public sealed class TeamAttributes
{
    public int Attack { get; init; } = 75;
    public int Midfield { get; init; } = 75;
    public int Defense { get; init; } = 75;

    [JsonIgnore]
    public int Overall => (Attack + Midfield + Defense) / 3;
}
