namespace Engine.Interface;

/// <summary>
/// The typefaces of the player's system, for letters that ours lack: the names of his folders may be in any alphabet.
/// </summary>
static class SystemTypefaces
{
    static readonly List<Typeface> used = [];

    static IEnumerable<string> Folders =>
        OperatingSystem.IsWindows() ? [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)]
        : OperatingSystem.IsMacOS() ? ["/System/Library/Fonts", "/Library/Fonts"]
        : ["/usr/share/fonts", "/usr/local/share/fonts"];

    /// <summary>The first that has this letter, or null.</summary>
    public static Typeface? With(int letter)
    {
        var known = used.Find(face => face.Glyph(letter) != 0);
        if (known != null)
        {
            return known;
        }
        var found = Folders
            .Where(Directory.Exists)
            .SelectMany(Installed)
            .FirstOrDefault(face => face.Glyph(letter) != 0);
        if (found != null)
        {
            used.Add(found);
        }
        return found;
    }

    static IEnumerable<Typeface> Installed(string folder) =>
        Directory
            .EnumerateFiles(folder, "*.?t?", new EnumerationOptions { RecurseSubdirectories = true })
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            .Select(file => Disk.Read(file))
            .OfType<byte[]>()
            .Select(data => new Typeface(data));
}
