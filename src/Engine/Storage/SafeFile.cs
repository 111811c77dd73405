namespace Engine;

/// <summary>Atomic file writes: whatever happens, a file holds either its old or its new content.</summary>
public static class SafeFile
{
    /// <summary>
    /// Files written until this is disposed belong together: after a crash either all of them are the new ones or none,
    /// so that a claimed reward and the coins for it are never separated. <c>using (SafeFile.Together()) { ... }</c>
    /// </summary>
    public static Bundle Together() => Bundle.Open();

    /// <summary>Set by the game, so that no frame waits for the disk. Reads return the new content at once.</summary>
    public static bool WritesInBackground { get; set; }

    /// <summary>The disk has refused something, and still does.</summary>
    public static bool HasRefusals => WriteQueue.HasRefusals;

    /// <summary>
    /// Why nothing is saved any more, as a sentence for the player: he loses what he plays from now on. The next start reads
    /// what lies on the disk.
    /// </summary>
    public static string? Fault => WriteQueue.Fault;

    /// <summary>Writes all that is due and waits for it. True only when everything is on the disk.</summary>
    public static bool Settle()
    {
        WriteQueue.Flush();
        return !HasRefusals && Fault == null;
    }

    /// <summary>
    /// False when the disk refuses: the old file then still stands, and the new content stays due. In the background or
    /// within a bundle a first refusal comes later, so ask <see cref="Settle"/> before telling the player "saved".
    /// With onlyOwner nobody else on the machine can read the file.
    /// </summary>
    public static bool Write(string path, ReadOnlySpan<byte> content, bool onlyOwner = false)
    {
        var file = new PendingFile(Path.GetFullPath(path), content.ToArray(), onlyOwner);
        if (Bundle.Current is not { } bundle)
        {
            return WriteQueue.Add([file]);
        }
        bundle.Add(file);
        return true;
    }

    /// <summary>
    /// For a file without which the others of its folder can't be read. Whenever it isn't there, also because the player
    /// has deleted it since, it is written together with the next of them.
    /// </summary>
    public static void KeepWithOthers(string path, ReadOnlySpan<byte> content, bool onlyOwner = false)
    {
        path = Path.GetFullPath(path);
        WriteQueue.FolderOf(path).Change([new(path, content.ToArray(), onlyOwner)]);
    }

    /// <summary>None when there is no such file or it can't be read. A damaged one is restored from its spare copy.</summary>
    public static byte[]? Read(string path)
    {
        path = Path.GetFullPath(path);
        return Bundle.Current?.Find(path) ?? WriteQueue.FolderOf(path).Read(path);
    }

    /// <summary>Keeps a file that is of no use as ".bad", before anything new takes its place.</summary>
    public static void SetAside(string path, string reason)
    {
        if (WritesInBackground)
        {
            Settle();
        }
        path = Path.GetFullPath(path);
        WriteQueue.FolderOf(path).SetAside(path, reason);
    }
}
