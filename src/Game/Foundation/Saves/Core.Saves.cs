namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>
    /// Writes an object and everything it refers to into a file. If the object is null or the file can't be written, returns
    /// false and keeps the old file.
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
