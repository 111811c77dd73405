namespace Engine;

/// <summary>
/// Files that aren't on the disk yet. All pending files of a folder are written together, so that the disk always holds
/// a state that really existed in the game. Refused files stay in the queue and are tried again.
/// </summary>
static class WriteQueue
{
    static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(3);

    static readonly Dictionary<string, SaveFolder> folders = [];
    static readonly Dictionary<string, PendingFile> due = [];
    static readonly HashSet<string> refused = [];
    static readonly Lock state = new();
    static readonly Lock writing = new();
    static readonly AutoResetEvent wakeUp = new(initialState: false);
    static Thread? writer;

    static WriteQueue() => Caches.Register(Forget);

    public static bool HasRefusals
    {
        get
        {
            lock (state)
            {
                return refused.Count > 0;
            }
        }
    }

    /// <summary>
    /// Tells the player in a sentence why a folder takes no more saves; null as long as saving works.
    /// </summary>
    public static string? Fault
    {
        get
        {
            lock (state)
            {
                foreach (var folder in folders.Values)
                {
                    if (folder.Fault != null)
                    {
                        return folder.Fault;
                    }
                }
                return null;
            }
        }
    }

    public static SaveFolder FolderOf(string path)
    {
        string name = Path.GetDirectoryName(path)!;
        if (Find(name) is { } known)
        {
            return known;
        }
        lock (writing)
        {
            // Another thread may have opened the folder meanwhile.
            if (Find(name) is { } opened)
            {
                return opened;
            }
            var folder = new SaveFolder(name);
            lock (state)
            {
                folders[name] = folder;
            }
            if (folder.IsUnfinished)
            {
                Flush(folder);
            }
            return folder;
        }
    }

    static SaveFolder? Find(string name)
    {
        lock (state)
        {
            return folders.GetValueOrDefault(name);
        }
    }

    /// <summary>Adds files to the queue. Returns false when the disk refuses one of them.</summary>
    public static bool Add(IReadOnlyCollection<PendingFile> files)
    {
        var changes = files.GroupBy(file => FolderOf(file.Path)).ToArray();
        foreach (var change in changes)
        {
            change.Key.Change([.. change]);
        }
        bool wasRefused;
        lock (state)
        {
            foreach (var file in files)
            {
                due[file.Path] = file;
            }
            wasRefused = files.Any(file => refused.Contains(file.Path));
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
            return !files.Any(file => due.ContainsKey(file.Path));
        }
    }

    /// <summary>Writes everything that isn't on the disk yet, on the caller's thread.</summary>
    public static void Flush()
    {
        lock (writing)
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
        lock (writing)
        {
            PendingFile[] tried;
            lock (state)
            {
                tried = [.. due.Values.Where(file => file.Folder == folder.Path)];
            }
            IReadOnlyCollection<PendingFile> left = folder.Update() ?? tried;
            lock (state)
            {
                foreach (var file in tried.Except(left))
                {
                    refused.Remove(file.Path);
                    if (due.GetValueOrDefault(file.Path) == file)
                    {
                        due.Remove(file.Path);
                    }
                }
                foreach (var file in left)
                {
                    refused.Add(file.Path);
                    due.TryAdd(file.Path, file);
                }
            }
        }
    }

    static void WakeWriter()
    {
        lock (state)
        {
            if (writer == null)
            {
                writer = new Thread(WriteForever) { IsBackground = true, Name = "saves" };
                writer.Start();
                AppDomain.CurrentDomain.ProcessExit += (_, _) => FlushDueInBackground();
            }
        }
        wakeUp.Set();
    }

    static void WriteForever()
    {
        while (true)
        {
            wakeUp.WaitOne(RetryInterval);
            FlushDueInBackground();
        }
    }

    static void FlushDueInBackground()
    {
        bool isDue;
        lock (state)
        {
            isDue = due.Count > 0;
        }
        if (isDue && SafeFile.WritesInBackground)
        {
            Flush();
        }
    }

    static void Forget()
    {
        FlushDueInBackground();
        lock (writing)
        {
            lock (state)
            {
                folders.Clear();
                due.Clear();
                refused.Clear();
            }
        }
    }
}
