using System.Text.Json.Serialization;

namespace Strikora.Progression;

public sealed class DailyQuestsDatabase
{
    [JsonPropertyName("rewards")]
    public DailyQuestRewardDefinition[] AllRewards { get; init; } = [];

    [JsonPropertyName("quests")]
    public DailyQuestDefinition[] AllQuests { get; init; } = [];

    public DailyQuestDefinition? GetQuestDefinition(int id) => id <= 0 ? null : Array.Find(AllQuests, q => q.Id == id);

    public DailyQuestRewardDefinition? GetRewardDefinition(int id) =>
        id <= 0 ? null : Array.Find(AllRewards, r => r.Id == id);

    /// <summary>
    /// Returns a random quest of a difficulty, or null if there is none. Avoided quests are drawn only if there are no
    /// others.
    /// </summary>
    public DailyQuestDefinition? GetRandomQuest(int difficulty, params IEnumerable<int> avoided)
    {
        var fitting = Array.FindAll(AllQuests, q => q.AllowsDifficulty(difficulty));
        if (Array.FindAll(fitting, q => !avoided.Contains(q.Id)) is { Length: > 0 } fresh)
        {
            fitting = fresh;
        }
        return fitting.Length > 0 ? fitting[GameRandom.Range(0, fitting.Length)] : null;
    }
}
