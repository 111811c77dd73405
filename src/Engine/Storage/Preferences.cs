using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>
/// Small settings and flags by key. Each is a whole number or a text; reading one as the other returns the default.
/// </summary>
public static class Preferences
{
    static SortedDictionary<string, object>? values;
    static string loadedPath = "";

    static Preferences() => Caches.Register(() => values = null);

    static string FilePath => Path.Combine(Device.DataFolder, "preferences.json");

    static SortedDictionary<string, object> Values
    {
        get
        {
            if (values == null || loadedPath != FilePath)
            {
                Load();
            }
            return values!;
        }
    }

    public static int GetInt(string key, int defaultValue = 0) =>
        Values.TryGetValue(key, out var value) && value is int number ? number : defaultValue;

    public static string GetString(string key, string defaultValue = "") =>
        Values.TryGetValue(key, out var value) && value is string text ? text : defaultValue;

    public static void SetInt(string key, int value) => Values[key] = value;

    public static void SetString(string key, string value) => Values[key] = value;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Delete(string key) => Values.Remove(key);

    /// <summary>Returns false if the file can't be written.</summary>
    public static bool Save()
    {
        using var json = new MemoryStream();
        using (var writer = new Utf8JsonWriter(json, new() { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in Values)
            {
                if (value is int number)
                {
                    writer.WriteNumber(key, number);
                }
                else
                {
                    writer.WriteString(key, (string)value);
                }
            }
            writer.WriteEndObject();
        }
        return SafeFile.Write(FilePath, json.GetBuffer().AsSpan(0, (int)json.Length));
    }

    /// <summary>Reads the file again. Changes that were not saved are lost.</summary>
    public static void Load()
    {
        values = new(StringComparer.Ordinal);
        loadedPath = FilePath;
        try
        {
            if (SafeFile.Read(FilePath) is not { } content)
            {
                return;
            }
            foreach (var (key, value) in JsonNode.Parse(content)!.AsObject())
            {
                values[key] =
                    value!.GetValueKind() == JsonValueKind.Number ? value.GetValue<int>() : value.GetValue<string>();
            }
        }
        catch (Exception e)
            when (e
                    is JsonException
                        or InvalidOperationException
                        or NullReferenceException
                        or FormatException
                        or ArgumentException
            )
        {
            values.Clear();
            SafeFile.RenameDamagedFile(FilePath, $"the game starts with its defaults. {e.Message}");
        }
    }
}
