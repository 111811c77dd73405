using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

static class SaveFile
{
    /// <summary>
    /// Reads an object from a save file. Returns false if the file doesn't contain a valid one. An invalid file is kept
    /// under another name, because the caller will write a new one in its place.
    /// </summary>
    public static bool Read<T>(string file, [NotNullWhen(true)] out T? state, Predicate<T>? makesSense = null)
        where T : class
    {
        state = null;
        if (!Core.Load(file, out var root))
        {
            return false;
        }
        state = root as T;
        if (state == null || makesSense?.Invoke(state) == false)
        {
            SafeFile.RenameDamagedFile(file, "its content is invalid.");
            state = null;
        }
        return state != null;
    }
}
