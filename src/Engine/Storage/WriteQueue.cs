namespace Engine;

/// <summary>
/// Files that aren't on the disk yet. All pending files of a folder are written together, so that saves from different
/// moments never mix. Failed writes are tried again.
/// </summary>
static class WriteQueue
{
    static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(3);

    static readonly Dictionary<string, SaveFolder> folders = [];
    static readonly Dictionary<string, PendingFile> pendingFiles = [];
    static readonly HashSet<string> failedPaths = [];
    static readonly Lock state = new();
    static readonly Lock writeLock = new();
    static readonly AutoResetEvent writerWakeUp = new(initialState: false);
    static Thread? writerThread;

    static WriteQueue() => Caches.Register(ClearQueue);

    public static bool HasFailedWrites
    {
        get
        {
            lock (state)
            {
                return failedPaths.Count > 0;
            }
        }
    }

    /// <summary>Tells the player in a sentence why a folder takes no more saves; null as long as saving works.</summary>
    public static string? ErrorMessage
    {
        get
        {
            lock (state)
            {
                foreach (var folder in folders.Values)
                {
                    if (folder.ErrorMessage != null)
                    {
                        return folder.ErrorMessage;
                    }
                }
                return null;
            }
        }
    }

    public static SaveFolder FolderOf(string path)
    {
        string name = Path.GetDirectoryName(path)!;
        if (FindFolder(name) is { } known)
        {
            return known;
        }
        lock (writeLock)
        {
            // Another thread may have opened the folder meanwhile.
            if (FindFolder(name) is { } opened)
            {
                return opened;
            }
            var folder = new SaveFolder(name);
            lock (state)
            {
                folders[name] = folder;
            }
            if (folder.HasUnfinishedWrites)
            {
                Flush(folder);
            }
            return folder;
        }
    }

    static SaveFolder? FindFolder(string path)
    {
        lock (state)
        {
            return folders.GetValueOrDefault(path);
        }
    }

    /// <summary>Adds files to the queue. Returns false if one of them can't be written.</summary>
    public static bool Add(IReadOnlyCollection<PendingFile> files)
    {
        var changes = files.GroupBy(file => FolderOf(file.Path)).ToArray();
        foreach (var change in changes)
        {
            change.Key.StoreChanges([.. change]);
        }
        bool wasRefused;
        lock (state)
        {
            foreach (var file in files)
            {
                pendingFiles[file.Path] = file;
            }
            wasRefused = files.Any(file => failedPaths.Contains(file.Path));
        }
        if (SafeFile.WritesInBackground && !wasRefused)
        {
            WakeWriter();
            return true;
        }
        foreach (var change in changes)
        {
            Flush(change.Key);
        }
        lock (state)
        {
            return !files.Any(file => pendingFiles.ContainsKey(file.Path));
        }
    }

    /// <summary>Writes everything that isn't on the disk yet, on the caller's thread.</summary>
    public static void Flush()
    {
        lock (writeLock)
        {
            SaveFolder[] all;
            lock (state)
            {
                all = [.. folders.Values];
            }
            foreach (var folder in all)
            {
                Flush(folder);
            }
        }
    }

    static void Flush(SaveFolder folder)
    {
        lock (writeLock)
        {
            PendingFile[] tried;
            lock (state)
            {
                tried = [.. pendingFiles.Values.Where(file => file.Folder == folder.Path)];
            }
            IReadOnlyCollection<PendingFile> left = folder.Update() ?? tried;
            lock (state)
            {
                foreach (var file in tried.Except(left))
                {
                    failedPaths.Remove(file.Path);
                    if (pendingFiles.GetValueOrDefault(file.Path) == file)
                    {
                        pendingFiles.Remove(file.Path);
                    }
                }
                foreach (var file in left)
                {
                    failedPaths.Add(file.Path);
                    pendingFiles.TryAdd(file.Path, file);
                }
            }
        }
    }

    static void WakeWriter()
    {
        lock (state)
        {
            if (writerThread == null)
            {
                writerThread = new Thread(WriteForever) { IsBackground = true, Name = "saves" };
                writerThread.Start();
                AppDomain.CurrentDomain.ProcessExit += (_, _) => FlushIfPending();
            }
        }
        writerWakeUp.Set();
    }

    static void WriteForever()
    {
        while (true)
        {
            writerWakeUp.WaitOne(RetryInterval);
            FlushIfPending();
        }
    }

    static void FlushIfPending()
    {
        bool isDue;
        lock (state)
        {
            isDue = pendingFiles.Count > 0;
        }
        if (isDue && SafeFile.WritesInBackground)
        {
            Flush();
        }
    }

    static void ClearQueue()
    {
        FlushIfPending();
        lock (writeLock)
        {
            lock (state)
            {
                folders.Clear();
                pendingFiles.Clear();
                failedPaths.Clear();
            }
        }
    }
}
