namespace Strikora.Tests.Minigames;

/// <summary>Changes the rules by which a level is judged, until this object is disposed.</summary>
sealed class OtherRules : IDisposable
{
    readonly BaseChallengeDefinition node;
    readonly Stack<(string Property, object? Value)> before = new();

    public OtherRules(string name, LevelChallengeType type, int objectives, int attempts, int[] thresholds)
    {
        node = (BaseChallengeDefinition)LevelNode.Named(name).Definition;
        Change(nameof(node.Type), type);
        Change(nameof(node.TypeFlag), Enum.Parse<LevelChallengeTypeFlag>(type.ToString()));
        Change(nameof(node.NumObjectives), objectives);
        Change(nameof(node.NumAttempts), attempts);
        Change(nameof(node.Ranks), Array.ConvertAll(thresholds, value => new LevelChallengeRank { Threshold = value }));
    }

    public void Dispose()
    {
        foreach (var (property, value) in before)
        {
            typeof(BaseChallengeDefinition).GetProperty(property)!.SetValue(node, value);
        }
    }

    void Change(string name, object value)
    {
        var property = typeof(BaseChallengeDefinition).GetProperty(name)!;
        before.Push((name, property.GetValue(node)));
        property.SetValue(node, value);
    }
}
