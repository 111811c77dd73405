namespace Strikora.Foundation;

/// <summary>Reads the JSON files of the definition data. Each database has a file of its own.</summary>
public static class DefinitionFiles
{
    /// <summary>Whether unknown fields in a file count as errors. The content check sets this.</summary>
    internal static bool RefusesUnknownFields { get; set; }

    public static string Folder => Path.Combine(Device.ContentFolder, "databases");

    /// <summary>Reads a file. Returns null if the file doesn't exist.</summary>
    public static T? Load<T>(string name)
        where T : class
    {
        string file = Path.Combine(Folder, name + ".json");
        return File.Exists(file) ? Data.ReadFile<T>(file, RefusesUnknownFields) : null;
    }

    /// <summary>Reads a file that the game needs. Throws if the file doesn't exist.</summary>
    public static T LoadRequired<T>(string name)
        where T : class => Load<T>(name) ?? throw new FileNotFoundException($"{name}.json is missing from {Folder}.");
}
