using System.Reflection;

namespace Strikora.Workshop;

/// <summary>
/// Scenes for trying one thing at a time. To add one, write <c>[DevelopmentScene("name")] static void Build(Scene scene)</c>
/// in this project; <c>tools/Stage</c> opens it with <c>--scene name</c>.
/// </summary>
public static class DevelopmentScenes
{
    const int FirstSceneNumber = 1000;

    static readonly SortedDictionary<string, MethodInfo> all = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Names
    {
        get
        {
            FindScenes();
            return all.Keys;
        }
    }

    /// <summary>Opens a scene by name. Returns false if there is none.</summary>
    public static bool Load(string name)
    {
        FindScenes();
        if (!all.TryGetValue(name, out var build))
        {
            return false;
        }
        int number = FirstSceneNumber + all.Keys.ToList().IndexOf(name);
        if (build.ReturnType == typeof(void))
        {
            Scenes.Define(number, name, build.CreateDelegate<Action<Scene>>());
        }
        else
        {
            Scenes.Define(number, name, build.CreateDelegate<Func<Scene, IEnumerator<Wait>>>());
        }
        Scenes.Load(number);
        return true;
    }

    static void FindScenes()
    {
        if (all.Count > 0)
        {
            return;
        }
        const BindingFlags Static =
            BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var type in typeof(DevelopmentScenes).Assembly.GetTypes())
        {
            foreach (var method in type.GetMethods(Static))
            {
                if (method.GetCustomAttribute<DevelopmentSceneAttribute>() is { } mark)
                {
                    all.Add(mark.Name, method);
                }
            }
        }
    }
}
