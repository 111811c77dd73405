namespace Strikora.Foundation;

public static partial class Core
{
    /// <summary>Writes an object with all it refers to. False when there is none, or when the disk refuses: then the old file still stands.</summary>
    public static bool Save(string fileName, object? what) => throw new NotImplementedException();

    /// <summary>False when there is no such file or it can't be read; an unreadable one is kept beside it as ".bad".</summary>
    public static bool Load(string fileName, out object? what) => throw new NotImplementedException();
}
