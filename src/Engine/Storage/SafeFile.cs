namespace Engine;

/// <summary>Files that are either the old or the new one, whole, whatever happens while they are written.</summary>
public static class SafeFile
{
    /// <summary>
    /// Files written until this is disposed belong together: after a crash either all of them are the new ones or none,
    /// so that a claimed reward and the coins for it can't part. <c>using (SafeFile.Together()) { ... }</c>
    /// </summary>
    public static Bundle Together() => Bundle.Open();

    /// <summary>
    /// On, writing goes on in the background, in order; whoever reads sees what was written at once. A refusal by the disk is
    /// then known to the next <see cref="Write"/> of the file. For the game itself: no frame shall wait for a disk.
    /// </summary>
    public static bool WritesInBackground { get; set; }
    static readonly HashSet<string> finished = [];

    /// <summary>Returns when everything that was written is on the disk.</summary>
    public static void Settle()
    {
        if (WritesInBackground)
        {
            WriteQueue.Settle();
        }
    }

    /// <summary>False when the disk refuses; the old file then still stands. With onlyOwner nobody else on the machine can read it.</summary>
    public static bool Write(string path, ReadOnlySpan<byte> content, bool onlyOwner = false)
    {
        if (Bundle.Current is { } bundle)
        {
            return bundle.Add(path, content, onlyOwner);
        }
        path = Path.GetFullPath(path);
        string folder = Path.GetDirectoryName(path)!;
        if (!WritesInBackground)
        {
            return Bundle.Finish(folder) && WriteNow(path, content, onlyOwner);
        }
        byte[] copy = content.ToArray();
        return WriteQueue.Take([(path, copy)], () => Bundle.Finish(folder) && WriteNow(path, copy, onlyOwner));
    }

    internal static bool WriteNow(string path, ReadOnlySpan<byte> content, bool onlyOwner)
    {
        string fresh = path + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            var how = new FileStreamOptions
            {
                Mode = FileMode.Create,
                Access = FileAccess.Write,
                Share = FileShare.None,
            };
            if (onlyOwner && !OperatingSystem.IsWindows())
            {
                how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            }
            using (var file = new FileStream(fresh, how))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(fresh, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Could not write {Path.GetFileName(path)}: {e.Message}");
            return false;
        }
    }

    /// <summary>None when there is no such file or it can't be read.</summary>
    public static byte[]? Read(string path)
    {
        if (Bundle.Current?.Find(path) is { } coming)
        {
            return coming;
        }
        path = Path.GetFullPath(path);
        string folder = Path.GetDirectoryName(path)!;
        if (!WritesInBackground)
        {
            Bundle.Finish(folder);
        }
        else if (WriteQueue.Find(path) is { } written)
        {
            return written;
        }
        else
        {
            // What an earlier run left unfinished; journals of this one are the clerk's. Other threads read, too.
            lock (finished)
            {
                if (finished.Add(folder))
                {
                    WriteQueue.Do(() => Bundle.Finish(folder));
                }
            }
        }
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Could not read {Path.GetFileName(path)}: {e.Message}");
            return null;
        }
    }

    /// <summary>Keeps an unreadable file as ".bad", before anything new takes its place.</summary>
    public static void SetAside(string path)
    {
        Settle();
        try
        {
            if (File.Exists(path))
            {
                File.Move(path, path + ".bad", overwrite: true);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Could not set {Path.GetFileName(path)} aside: {e.Message}");
        }
    }
}
