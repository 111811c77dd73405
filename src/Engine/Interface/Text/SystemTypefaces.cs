namespace Engine.Interface;

/// <summary>
/// The typefaces of the player's system, for letters that ours lack: the names of his folders may be in any alphabet.
/// </summary>
static class SystemTypefaces
{
    /// <summary>Null where no typeface has the letter.</summary>
    static readonly Dictionary<int, Typeface?> found = [];

    static IEnumerable<string> Folders =>
        OperatingSystem.IsWindows() ? [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)]
        : OperatingSystem.IsMacOS() ? ["/System/Library/Fonts", "/Library/Fonts"]
        : ["/usr/share/fonts", "/usr/local/share/fonts"];

    /// <summary>The first that has this letter, or null.</summary>
    public static Typeface? With(int letter)
    {
        if (!found.TryGetValue(letter, out var typeface))
        {
            // The next letter is often of the same alphabet.
            typeface = found
                .Values.Concat(Folders.Where(Directory.Exists).SelectMany(Installed))
                .FirstOrDefault(face => face != null && face.Glyph(letter) != 0);
            found[letter] = typeface;
        }
        return typeface;
    }

    static IEnumerable<Typeface?> Installed(string folder) =>
        Directory
            .EnumerateFiles(folder, "*.?t?", new EnumerationOptions { RecurseSubdirectories = true })
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            // On a Mac this one has an empty box for every letter.
            .Where(file => Path.GetFileName(file) != "LastResort.otf")
            .Select(file => Load(Disk.Read(file) ?? []));

    /// <summary>Null when it is damaged, or made of coloured pictures.</summary>
    internal static Typeface? Load(byte[] file)
    {
        try
        {
            return new(file);
        }
        catch (Exception)
        {
            return null; // the library throws nothing more exact
        }
    }
}
