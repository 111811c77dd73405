using System.Text.Json.Serialization;

namespace Strikora.Foundation;

/// <summary>A list of entries with ids. Of two with one id the first counts; empty places are passed over.</summary>
public abstract class BaseLevelDatabase<T>
    where T : BaseDatabaseDefinition
{
    [JsonPropertyName("levels")]
    public T?[]? Levels { get; init; }

    /// <summary>All places, empty ones too.</summary>
    [JsonIgnore]
    public int Size => Levels?.Length ?? 0;

    [JsonIgnore]
    public IEnumerable<T> AllLevels => (Levels ?? []).OfType<T>();

    public T? GetLevelDataById(int id)
    {
        foreach (var level in Levels ?? [])
        {
            if (level != null && level.Id == id)
            {
                return level;
            }
        }
        return null;
    }
}
