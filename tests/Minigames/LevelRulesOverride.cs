namespace Strikora.Tests.Minigames;

/// <summary>Changes the rules by which a level is judged, until this object is disposed.</summary>
sealed class LevelRulesOverride : IDisposable
{
    readonly BaseChallengeDefinition node;
    readonly Stack<(string Property, object? Value)> previousValues = new();

    public LevelRulesOverride(string name, LevelChallengeType type, int objectives, int attempts, int[] thresholds)
    {
        node = (BaseChallengeDefinition)LevelNode.FindByName(name).Definition;
        ChangeProperty(nameof(node.Type), type);
        ChangeProperty(nameof(node.TypeFlag), Enum.Parse<LevelChallengeTypeFlag>(type.ToString()));
        ChangeProperty(nameof(node.NumObjectives), objectives);
        ChangeProperty(nameof(node.NumAttempts), attempts);
        ChangeProperty(
            nameof(node.Ranks),
            Array.ConvertAll(thresholds, value => new LevelChallengeRank { Threshold = value })
        );
    }

    public void Dispose()
    {
        foreach (var (property, value) in previousValues)
        {
            typeof(BaseChallengeDefinition).GetProperty(property)!.SetValue(node, value);
        }
    }

    void ChangeProperty(string name, object value)
    {
        var property = typeof(BaseChallengeDefinition).GetProperty(name)!;
        previousValues.Push((name, property.GetValue(node)));
        property.SetValue(node, value);
    }
}
