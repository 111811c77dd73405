using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Writes files in the order in which they were handed in, on a thread of his own: a disk may take long, and no frame
/// waits for it. Whoever reads a file that he still has gets what is to come.
/// </summary>
static class WriteQueue
{
    static readonly BlockingCollection<(string[] Paths, Func<bool> Write)> work = [];
    static readonly Dictionary<string, (byte[] Content, int Copies)> coming = [];

    /// <summary>What the disk refused the last time.</summary>
    static readonly HashSet<string> refused = [];
    static int open;

    static WriteQueue()
    {
        new Thread(Write) { IsBackground = true, Name = "clerk" }.Start();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Settle();
    }

    /// <summary>False when the disk has refused one of these files before.</summary>
    public static bool Take(IEnumerable<(string Path, byte[] Content)> files, Func<bool> write)
    {
        string[] paths = [.. files.Select(f => f.Path)];
        lock (coming)
        {
            foreach (var (path, content) in files)
            {
                coming[path] = (content, coming.GetValueOrDefault(path).Copies + 1);
            }
            open++;
            work.Add((paths, write));
            return !paths.Any(refused.Contains);
        }
    }

    public static byte[]? Find(string path)
    {
        lock (coming)
        {
            return coming.TryGetValue(path, out var file) ? file.Content : null;
        }
    }

    /// <summary>Lets him do it, and waits for him.</summary>
    public static void Do(Func<bool> job)
    {
        Take([], job);
        Settle();
    }

    /// <summary>Returns when everything is on the disk.</summary>
    public static void Settle()
    {
        lock (coming)
        {
            while (open > 0)
            {
                Monitor.Wait(coming);
            }
        }
    }

    static void Write()
    {
        foreach (var (paths, write) in work.GetConsumingEnumerable())
        {
            bool written = false;
            // Whatever goes wrong with one file, the others still have to be written.
            try
            {
                written = write();
            }
            catch (Exception e)
            {
                Log.Error($"{string.Join(", ", paths.Select(Path.GetFileName))} could not be written: {e}");
            }
            lock (coming)
            {
                foreach (string path in paths)
                {
                    if (written)
                    {
                        refused.Remove(path);
                    }
                    else
                    {
                        refused.Add(path);
                    }
                    var (content, copies) = coming[path];
                    if (copies == 1)
                    {
                        coming.Remove(path);
                    }
                    else
                    {
                        coming[path] = (content, copies - 1);
                    }
                }
                open--;
                Monitor.PulseAll(coming);
            }
        }
    }
}
