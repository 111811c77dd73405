using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Several files that change as one. They are written down in a journal first; whoever reads the folder after a crash
/// finishes what the journal says.
/// </summary>
public sealed class Bundle : IDisposable
{
    const string JournalName = "together.journal";
    const int HashLength = 32;

    readonly Dictionary<string, (byte[] Content, bool OnlyOwner)> files = [];
    int depth = 1;

    internal static Bundle? Current { get; private set; }

    /// <summary>False when the disk refused; the old files then still stand.</summary>
    public bool Succeeded { get; private set; } = true;

    internal static Bundle Open()
    {
        if (Current == null)
        {
            return Current = new();
        }
        Current.depth++; // an inner one ends with the outer one
        return Current;
    }

    internal bool Add(string path, ReadOnlySpan<byte> content, bool onlyOwner)
    {
        files[Path.GetFullPath(path)] = (content.ToArray(), onlyOwner);
        return true;
    }

    internal byte[]? Find(string path) => files.TryGetValue(Path.GetFullPath(path), out var file) ? file.Content : null;

    public void Dispose()
    {
        if (--depth > 0 || Current != this)
        {
            return;
        }
        Current = null;
        foreach (var folder in files.GroupBy(f => Path.GetDirectoryName(f.Key)!))
        {
            Succeeded &= Write(folder.Key, [.. folder]);
        }
        files.Clear();
    }

    static bool Write(string folder, KeyValuePair<string, (byte[] Content, bool OnlyOwner)>[] files)
    {
        if (files.Length == 1)
        {
            return SafeFile.Write(files[0].Key, files[0].Value.Content, files[0].Value.OnlyOwner);
        }
        return SafeFile.WritesInBackground
            ? WriteQueue.Take(files.Select(f => (f.Key, f.Value.Content)), () => WriteTogether(folder, files))
            : WriteTogether(folder, files);
    }

    static bool WriteTogether(string folder, KeyValuePair<string, (byte[] Content, bool OnlyOwner)>[] files)
    {
        return Finish(folder)
            && SafeFile.WriteNow(Path.Combine(folder, JournalName), Journal(files), onlyOwner: true)
            && Finish(folder);
    }

    internal static byte[] Journal(KeyValuePair<string, (byte[] Content, bool OnlyOwner)>[] files)
    {
        using var journal = new MemoryStream();
        using (var pen = new BinaryWriter(journal, System.Text.Encoding.UTF8, leaveOpen: true))
        {
            pen.Write(files.Length);
            foreach (var (path, (content, onlyOwner)) in files)
            {
                pen.Write(Path.GetFileName(path));
                pen.Write(onlyOwner);
                pen.Write(content.Length);
                pen.Write(content);
            }
        }
        journal.Write(SHA256.HashData(journal.GetBuffer().AsSpan(0, (int)journal.Length)));
        return journal.ToArray();
    }

    /// <summary>Puts in place what a journal in this folder holds. A damaged one says nothing: its files are still the old ones.</summary>
    internal static bool Finish(string folder)
    {
        string file = Path.Combine(folder, JournalName);
        if (!File.Exists(file))
        {
            return true;
        }
        try
        {
            byte[] all = File.ReadAllBytes(file);
            if (
                all.Length > HashLength
                && SHA256
                    .HashData(all.AsSpan(0, all.Length - HashLength))
                    .AsSpan()
                    .SequenceEqual(all.AsSpan(all.Length - HashLength))
            )
            {
                using var pen = new BinaryReader(new MemoryStream(all, 0, all.Length - HashLength));
                for (int left = pen.ReadInt32(); left > 0; left--)
                {
                    var name = Path.GetFileName(pen.ReadString());
                    var onlyOwner = pen.ReadBoolean();
                    if (!SafeFile.WriteNow(Path.Combine(folder, name), pen.ReadBytes(pen.ReadInt32()), onlyOwner))
                    {
                        return false;
                    }
                }
            }
            File.Delete(file);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Could not finish writing to {Path.GetFileName(folder)}: {e.Message}");
            return false;
        }
    }
}
