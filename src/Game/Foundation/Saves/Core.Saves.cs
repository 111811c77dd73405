namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>
    /// Saves an object and everything it refers to in a file. Returns false if the object is null or can't be
    /// written. True doesn't mean that the file is already on the disk (see <see cref="SafeFile.Write"/>).
    /// </summary>
    public static bool Save(string fileName, object? what) =>
        what != null && SafeFile.Write(fileName, SaveWriter.Write(what));

    /// <summary>
    /// Reads an object from a file. Returns false if the file doesn't exist or can't be read. A damaged file is kept
    /// with the ending ".bad".
    /// </summary>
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
            SafeFile.RenameDamagedFile(fileName, e.Message);
            return false;
        }
    }
}
