namespace Engine;

/// <summary>
/// Prevents a second running copy of the game from using the data folder. The system releases the lock however the
/// process ends.
/// </summary>
public sealed class FolderLock : IDisposable
{
    // The system's codes for a file that another process has locked.
    const int LinuxLockedError = 11;
    const int MacLockedError = 35;
    const int WindowsLockedError = unchecked((int)0x80070020);

    readonly FileStream? file;

    public FolderLock(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            file = new(Path.Combine(folder, "running.lock"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Other errors are ignored: the game can be played even if the folder can't be written.
            IsHeldByAnother = e.HResult is LinuxLockedError or MacLockedError or WindowsLockedError;
        }
    }

    public bool IsHeldByAnother { get; }

    public void Dispose() => file?.Dispose();
}
