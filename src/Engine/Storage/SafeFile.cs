namespace Engine;

/// <summary>Atomic file writes: whatever happens, a file holds either its old or its new content.</summary>
public static class SafeFile
{
    /// <summary>
    /// Begins a transaction that ends when the result is disposed. After a crash, either all files written in between
    /// are new or none, so that a claimed reward and its coins are never separated.
    /// </summary>
    public static FileTransaction BeginTransaction() => FileTransaction.Open();

    /// <summary>
    /// Whether files are written on another thread, so that no frame waits for the disk. Reads return the new content
    /// at once.
    /// </summary>
    public static bool WritesInBackground { get; set; }

    /// <summary>Whether the disk has refused files that are still not written.</summary>
    public static bool HasFailedWrites => WriteQueue.HasFailedWrites;

    /// <summary>
    /// Tells the player in a sentence why nothing can be saved any more; null as long as saving works. All later progress is
    /// lost.
    /// </summary>
    public static string? ErrorMessage => WriteQueue.ErrorMessage;

    /// <summary>Writes all pending files and waits for the disk. Returns true only when everything is saved.</summary>
    public static bool Flush()
    {
        WriteQueue.Flush();
        return !HasFailedWrites && ErrorMessage == null;
    }

    /// <summary>
    /// Writes a file. Returns false when the disk refuses: the old file then remains, and the write is repeated later. In
    /// the background or in a transaction the first refusal shows only later, so call <see cref="Flush"/> before telling the
    /// player "saved". Other users of the machine can't read a private file.
    /// </summary>
    public static bool Write(string path, ReadOnlySpan<byte> content, bool isPrivate = false)
    {
        var file = new PendingFile(Path.GetFullPath(path), content.ToArray(), isPrivate);
        if (FileTransaction.Current is not { } bundle)
        {
            return WriteQueue.Add([file]);
        }
        bundle.Add(file);
        return true;
    }

    /// <summary>
    /// Registers a file without which the other saves of its folder can't be read. If the file is missing, it is written
    /// together with the next save.
    /// </summary>
    public static void WriteWithNextSave(string path, ReadOnlySpan<byte> content, bool isPrivate = false)
    {
        path = Path.GetFullPath(path);
        WriteQueue.FolderOf(path).StoreChanges([new(path, content.ToArray(), isPrivate)]);
    }

    /// <summary>
    /// Returns null when there is no such file or it can't be read. A damaged file is restored from its backup copy.
    /// </summary>
    public static byte[]? Read(string path)
    {
        path = Path.GetFullPath(path);
        return FileTransaction.Current?.Find(path) ?? WriteQueue.FolderOf(path).Read(path);
    }

    /// <summary>Renames an unusable file to ".bad" before a new one takes its place.</summary>
    public static void RenameDamagedFile(string path, string reason)
    {
        if (WritesInBackground)
        {
            Flush();
        }
        path = Path.GetFullPath(path);
        WriteQueue.FolderOf(path).RenameDamagedFile(path, reason);
    }
}
