using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>One of the levels that the player reaches with experience points.</summary>
public sealed class LevelInfo
{
    public int LevelNum { get; init; }

    /// <summary>Experience points needed to complete the level, or 0 for the last one.</summary>
    public int XpNeeded { get; init; }

    [JsonPropertyName("shieldSprite")]
    public string Sprite { get; init; } = "";
    public string RewardSprite { get; init; } = "";
    public string RewardKey { get; init; } = "";
}
