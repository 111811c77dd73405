namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>
    /// Writes an object with all it refers to. False when there is none, or when the disk refuses: then the old file
    /// still stands.
    /// </summary>
    public static bool Save(string fileName, object? what) =>
        what != null && SafeFile.Write(fileName, SaveWriter.Write(what));

    /// <summary>
    /// False when there is no such file or it can't be read; an unreadable one is kept beside it as ".bad".
    /// </summary>
    public static bool Load(string fileName, out object? what)
    {
        what = null;
        if (SafeFile.Read(fileName) is not { } content)
        {
            // The caller will save a fresh state under this name, so a file that exists is moved out of its way.
            SafeFile.SetAside(fileName, "the disk doesn't give it out.");
            return false;
        }
        try
        {
            what = SaveReader.Read(content);
            return true;
        }
        // A damaged file can cause almost any exception, and none may stop the game.
        catch (Exception e)
        {
            SafeFile.SetAside(fileName, e.Message);
            return false;
        }
    }
}
