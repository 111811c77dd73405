namespace Engine.Interface;

/// <summary>
/// The fonts of the player's system, for characters that the game's own fonts lack. Names of folders, for example, may
/// be in any alphabet.
/// </summary>
static class SystemTypefaces
{
    /// <summary>Font for each character looked up so far, or null if no font has the character.</summary>
    static readonly Dictionary<int, Typeface?> typefaceOfCharacter = [];

    static IEnumerable<string> Folders =>
        OperatingSystem.IsWindows() ? [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)]
        : OperatingSystem.IsMacOS() ? ["/System/Library/Fonts", "/Library/Fonts"]
        : ["/usr/share/fonts", "/usr/local/share/fonts"];

    /// <summary>Returns the first font that has this character, or null.</summary>
    public static Typeface? FindWithCharacter(int letter)
    {
        if (!typefaceOfCharacter.TryGetValue(letter, out var typeface))
        {
            // Fonts found earlier come first, since the next character is often of the same alphabet.
            typeface = typefaceOfCharacter
                .Values.Concat(Folders.Where(Directory.Exists).SelectMany(LoadInstalled))
                .FirstOrDefault(face => face != null && face.GlyphIndex(letter) != 0);
            typefaceOfCharacter[letter] = typeface;
        }
        return typeface;
    }

    static IEnumerable<Typeface?> LoadInstalled(string folder) =>
        Directory
            .EnumerateFiles(folder, "*.?t?", new EnumerationOptions { RecurseSubdirectories = true })
            .Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            // This font of macOS has an empty box for every character.
            .Where(file => Path.GetFileName(file) != "LastResort.otf")
            .Select(file => Load(Disk.Read(file) ?? []));

    /// <summary>Returns null if the file is damaged, or contains pictures instead of outlines.</summary>
    internal static Typeface? Load(byte[] file)
    {
        try
        {
            return new(file);
        }
        catch (Exception)
        {
            return null; // the library throws no more specific exception
        }
    }
}
