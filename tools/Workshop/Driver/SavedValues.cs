using System.Text.Json.Nodes;

namespace Strikora.Workshop;

/// <summary>All values in the files of the data folder, to compare them before and after an action.</summary>
public sealed class SavedValues
{
    readonly SortedDictionary<string, byte[]> files = new(StringComparer.Ordinal);

    public static SavedValues Read()
    {
        var values = new SavedValues();
        SafeFile.Flush();
        foreach (string file in Directory.EnumerateFiles(Device.DataFolder))
        {
            values.files[Path.GetFileName(file)] = File.ReadAllBytes(file);
        }
        return values;
    }

    /// <summary>Saved progress of one achievement, such as the number of goals so far.</summary>
    public static int ReadAchievementProgress(int achievement)
    {
        var saved = new AchievementProgress();
        saved.LoadProgress(force: true);
        return saved.GetProgressById(achievement, out var item) ? item.CurrentProgress : 0;
    }

    /// <summary>
    /// Lists the files that differ in a later snapshot, with their changed values and the values that are gone.
    /// </summary>
    public IEnumerable<(string File, string[] Values)> ListChangesTo(SavedValues later) =>
        later
            .files.Where(file => !file.Value.AsSpan().SequenceEqual(files.GetValueOrDefault(file.Key)))
            .Select(file =>
            {
                var before = ReadValues(file.Key, files.GetValueOrDefault(file.Key)).ToDictionary();
                var now = ReadValues(file.Key, file.Value).ToDictionary();
                var changed = now.Except(before).Select(value => $"{value.Key} {value.Value}");
                var gone = before.Keys.Except(now.Keys).Select(name => $"no {name}");
                return (file.Key, changed.Concat(gone).ToArray());
            })
            .Where(file => file.Item2.Length > 0);

    /// <summary>
    /// Reads the values of a file by name. Empty and zero values are left out, and so are checksums, because they
    /// differ between data folders.
    /// </summary>
    static IEnumerable<KeyValuePair<string, string>> ReadValues(string file, byte[]? content) =>
        (content, Path.GetExtension(file)) switch
        {
            (null, _) => [],
            (_, ".save") => new SaveFileEditor(file, content)
                .Entries.Where(place => place.Type.IsValueType || place.Type == typeof(string))
                .Where(place => place.Read() is not (null or 0 or 0f or false or ""))
                .Select(place => KeyValuePair.Create(place.Path, $"{place.Read()}")),
            (_, ".json") => JsonNode
                .Parse(content)!
                .AsObject()
                .Where(value => !value.Key.EndsWith("_integrity", StringComparison.Ordinal))
                .Select(value => KeyValuePair.Create(value.Key, $"{value.Value}")),
            _ => [KeyValuePair.Create("bytes", $"{content.Length}")],
        };
}
