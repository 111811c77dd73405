using System.Reflection;
using Strikora.Menu;

namespace Strikora.Tests.Screens;

/// <summary>Finds what the menu shows and the disk doesn't hold.</summary>
static class SavesOnScreen
{
    const BindingFlags Fields = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;

    /// <summary>Writes every progress model of the menu anew, and names each file that this changes.</summary>
    public static IEnumerable<string> Unsaved()
    {
        if (MainMenu.Instance is not { } menu)
        {
            return [];
        }
        SafeFile.Settle();
        var before = Files();
        foreach (var field in typeof(MainMenu).GetFields(Fields))
        {
            if (field.GetValue(menu) is { } model)
            {
                model.GetType().GetMethod("SaveProgress", [])?.Invoke(model, null);
            }
        }
        SafeFile.Settle();
        return Files()
            .Where(file => before.TryGetValue(file.Key, out byte[]? old) && !old.SequenceEqual(file.Value))
            .Where(file => !HasNewStops(file.Key, before[file.Key], file.Value))
            .Select(file => $"The screen shows what {file.Key} doesn't hold.");
    }

    /// <summary>The career's map adds its untouched stops at every start, and writes them with the next change.</summary>
    static bool HasNewStops(string file, byte[] before, byte[] after) =>
        file == "careerProgress.save" && after.Length > before.Length;

    static Dictionary<string, byte[]> Files() =>
        Directory
            .EnumerateFiles(Device.DataFolder, "*.save")
            .ToDictionary(file => Path.GetFileName(file), File.ReadAllBytes);
}
