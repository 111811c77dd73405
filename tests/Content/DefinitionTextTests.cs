using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Strikora.Tests.Content;

/// <summary>What the game makes of its definition data: the texts, the kinds and the numbers that players meet.</summary>
public class DefinitionTextTests
{
    public static TheoryData<string> Tables =>
        [
            nameof(Database.Achievements),
            nameof(Database.Career),
            nameof(Database.Copa),
            nameof(Database.DailyChallenges),
            nameof(Database.DailyQuests),
            nameof(Database.Euro),
            nameof(Database.LoC),
            nameof(Database.Shop),
            nameof(Database.Trophies),
        ];

    [Theory]
    [MemberData(nameof(Tables))]
    public void Definitions_say_what_is_recorded(string table)
    {
        object database = typeof(Database).GetProperty(table)!.GetValue(null)!;
        var definitions = database
            .GetType()
            .GetProperties()
            .Select(list => list.GetValue(database))
            .OfType<IEnumerable>()
            .SelectMany(list => list.OfType<object>())
            .Where(one => one.GetType().Name.EndsWith("Definition", StringComparison.Ordinal))
            .Distinct();
        string[] changes = [.. Records.Differences($"definitions/{table}", definitions.Select(Describe))];
        Assert.True(changes.Length == 0, string.Join('\n', changes));
    }

    /// <summary>Only what is worked out. The rest stands in the data.</summary>
    static string Describe(object definition)
    {
        var values = definition
            .GetType()
            .GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(property => !property.CanWrite)
            .Select(property => (property.Name, Value: property.GetValue(definition)))
            .Where(one => one.Value is string { Length: > 0 } or true or int or float or Enum)
            .Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.Name} {one.Value}"));
        object? id = definition.GetType().GetProperty("Id")?.GetValue(definition);
        return $"{id} {string.Join(", ", values)}".ReplaceLineEndings(" / ");
    }
}
