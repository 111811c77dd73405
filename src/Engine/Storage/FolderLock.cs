namespace Engine;

/// <summary>Keeps a second copy of the game out of the data folder. The system frees it however the process ends.</summary>
public sealed class FolderLock : IDisposable
{
    // The system's codes for a file that another process has locked.
    const int LockedOnLinux = 11;
    const int LockedOnMac = 35;
    const int LockedOnWindows = unchecked((int)0x80070020);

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
            // A folder that can't be written is no reason not to play.
            IsHeldByAnother = e.HResult is LockedOnLinux or LockedOnMac or LockedOnWindows;
        }
    }

    public bool IsHeldByAnother { get; }

    public void Dispose() => file?.Dispose();
}
