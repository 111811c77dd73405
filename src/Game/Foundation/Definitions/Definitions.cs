namespace Strikora.Foundation;

/// <summary>The files of definition data, one for each database.</summary>
public static class Definitions
{
    /// <summary>Refuses unknown fields. The content check sets it.</summary>
    internal static bool Strict { get; set; }

    public static string Folder => Path.Combine(Device.ContentFolder, "databases");

    /// <summary>None where there is no such file.</summary>
    public static T? Load<T>(string name)
        where T : class
    {
        string file = Path.Combine(Folder, name + ".json");
        return File.Exists(file) ? Data.ReadFile<T>(file, Strict) : null;
    }

    /// <summary>For a file that the game can't do without.</summary>
    public static T Require<T>(string name)
        where T : class => Load<T>(name) ?? throw new FileNotFoundException($"{name}.json is missing from {Folder}.");
}
