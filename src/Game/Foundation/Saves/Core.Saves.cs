namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>
    /// Writes an object with all it refers to. False when there is none, or when the disk refuses: then the old file
    /// still stands.
    /// </summary>
    public static bool Save(string fileName, object? what) =>
        what != null && SafeFile.Write(fileName, SaveWriter.Write(what));

    /// <summary>False when there is no such file or it can't be read; a damaged one is kept beside it as ".bad".</summary>
    public static bool Load(string fileName, out object? what)
    {
        what = null;
        if (SafeFile.Read(fileName) is not { } content)
        {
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
