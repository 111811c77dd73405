using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>A level of the player.</summary>
public sealed class LevelInfo
{
    public int LevelNum { get; init; }

    /// <summary>What it takes to get through this level; 0 for a level that one only ends on.</summary>
    public int XpNeeded { get; init; }

    [JsonPropertyName("shieldSprite")]
    public string Sprite { get; init; } = "";
    public string RewardSprite { get; init; } = "";
    public string RewardKey { get; init; } = "";
}
