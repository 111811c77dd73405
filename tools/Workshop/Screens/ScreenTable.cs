using System.Reflection;

namespace Strikora.Workshop;

/// <summary>
/// All screens of the game, each with the method that opens it in a fresh game. The tests check each screen in all
/// languages and window shapes, and <c>stage screens</c> takes pictures of them. A new screen adds a method marked with
/// <see cref="ScreenAttribute"/>.
/// </summary>
public static class ScreenTable
{
    public static IReadOnlyDictionary<string, Action<GameDriver>> OpenersByScreenName { get; } = Collect();

    static SortedDictionary<string, Action<GameDriver>> Collect()
    {
        const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var rows = new SortedDictionary<string, Action<GameDriver>>(StringComparer.Ordinal);
        foreach (var method in typeof(ScreenTable).Assembly.GetTypes().SelectMany(type => type.GetMethods(Static)))
        {
            if (method.GetCustomAttribute<ScreenAttribute>() is { } row)
            {
                rows.Add(row.Name, method.CreateDelegate<Action<GameDriver>>());
            }
        }
        return rows;
    }
}
