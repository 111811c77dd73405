using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>Small settings and flags by key: whole numbers and texts. A value of the other kind reads as the default.</summary>
public static class Preferences
{
    static SortedDictionary<string, object>? values;
    static string from = "";

    static Preferences() => Caches.Register(() => values = null);

    static string File => Path.Combine(Device.DataFolder, "preferences.json");

    static SortedDictionary<string, object> Values
    {
        get
        {
            if (values == null || from != File)
            {
                Load();
            }
            return values!;
        }
    }

    public static int GetInt(string key, int otherwise = 0) =>
        Values.TryGetValue(key, out var v) && v is int i ? i : otherwise;

    public static string GetString(string key, string otherwise = "") =>
        Values.TryGetValue(key, out var v) && v is string s ? s : otherwise;

    public static void SetInt(string key, int value) => Values[key] = value;

    public static void SetString(string key, string value) => Values[key] = value;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Delete(string key) => Values.Remove(key);

    /// <summary>False when the disk refuses.</summary>
    public static bool Save()
    {
        using var all = new MemoryStream();
        using (var pen = new Utf8JsonWriter(all, new() { Indented = true }))
        {
            pen.WriteStartObject();
            foreach (var (key, value) in Values)
            {
                if (value is int number)
                {
                    pen.WriteNumber(key, number);
                }
                else
                {
                    pen.WriteString(key, (string)value);
                }
            }
            pen.WriteEndObject();
        }
        return SafeFile.Write(File, all.GetBuffer().AsSpan(0, (int)all.Length));
    }

    /// <summary>Reads the file anew; what was not saved is forgotten.</summary>
    public static void Load()
    {
        values = new(StringComparer.Ordinal);
        from = File;
        try
        {
            if (SafeFile.Read(File) is not { } content)
            {
                if (System.IO.File.Exists(File))
                {
                    throw new IOException();
                }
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
                    is IOException
                        or UnauthorizedAccessException
                        or JsonException
                        or InvalidOperationException
                        or NullReferenceException
                        or FormatException
                        or ArgumentException
            )
        {
            values.Clear();
            SafeFile.SetAside(File);
            Log.Warning("The preferences could not be read; the game starts with its defaults.");
        }
    }
}
