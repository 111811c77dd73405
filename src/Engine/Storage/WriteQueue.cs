namespace Engine;

/// <summary>
/// The newest content of every file that is not on the disk yet. All that is due in a folder is written as one, so the
/// disk always holds a state that the game really had. What the disk refuses stays due and is tried again.
/// </summary>
static class WriteQueue
{
    static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(3);

    static readonly Dictionary<string, PendingFile> due = [];
    static readonly Dictionary<string, PendingFile> keptWithOthers = [];
    static readonly HashSet<string> refused = [];
    static readonly HashSet<string> recoveredFolders = [];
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

    /// <summary>False when the disk refuses one of the files.</summary>
    public static bool Add(PendingFile[] files)
    {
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
        foreach (string folder in files.Select(file => file.Folder).Distinct())
        {
            Flush(folder);
        }
        return files.All(file => Find(file.Path) == null);
    }

    public static void KeepWithOthers(PendingFile file)
    {
        lock (state)
        {
            keptWithOthers[file.Path] = file;
        }
    }

    public static byte[]? Find(string path)
    {
        lock (state)
        {
            return due.GetValueOrDefault(path)?.Content;
        }
    }

    /// <summary>Finishes what an earlier run left in the folder's journal.</summary>
    public static void Recover(string folder)
    {
        lock (state)
        {
            // Later journals are the background writer's own, and nobody should wait for those.
            if (SafeFile.WritesInBackground && recoveredFolders.Contains(folder))
            {
                return;
            }
        }
        Spare.RemoveLink(folder);
        if (Journal.IsIn(folder))
        {
            Flush(folder);
        }
        lock (state)
        {
            recoveredFolders.Add(folder);
        }
    }

    /// <summary>Tries everything that is due, on the caller's thread.</summary>
    public static void Flush()
    {
        string[] folders;
        lock (state)
        {
            folders = [.. due.Values.Select(file => file.Folder).Distinct()];
        }
        foreach (string folder in folders)
        {
            Flush(folder);
        }
    }

    static void Flush(string folder)
    {
        lock (writing)
        {
            PendingFile[] files;
            lock (state)
            {
                files = [.. due.Values.Where(file => file.Folder == folder)];
                if (files.Length > 0)
                {
                    var lost = keptWithOthers.Values.Where(file => file.Folder == folder && !File.Exists(file.Path));
                    files = [.. files.UnionBy(lost, file => file.Path)];
                }
            }
            var left = Journal.Commit(folder, files);
            lock (state)
            {
                foreach (var file in files.Except(left))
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
                AppDomain.CurrentDomain.ProcessExit += (_, _) => FlushIfInBackground();
            }
        }
        wakeUp.Set();
    }

    static void WriteForever()
    {
        while (true)
        {
            wakeUp.WaitOne(RetryInterval);
            FlushIfInBackground();
        }
    }

    static void FlushIfInBackground()
    {
        if (SafeFile.WritesInBackground)
        {
            Flush();
        }
    }

    static void Forget()
    {
        FlushIfInBackground();
        lock (state)
        {
            due.Clear();
            keptWithOthers.Clear();
            refused.Clear();
            recoveredFolders.Clear();
        }
    }
}
