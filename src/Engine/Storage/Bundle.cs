namespace Engine;

/// <summary>A transaction of file writes: those made while it is open reach the disk together.</summary>
public sealed class Bundle : IDisposable
{
    readonly Dictionary<string, PendingFile> files = [];
    int depth = 1;

    internal static Bundle? Current { get; private set; }

    /// <summary>After it is disposed: the answer that <see cref="SafeFile.Write"/> would have given.</summary>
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

    internal void Add(PendingFile file) => files[file.Path] = file;

    internal byte[]? Find(string path) => files.GetValueOrDefault(path)?.Content;

    public void Dispose()
    {
        if (--depth > 0 || Current != this)
        {
            return;
        }
        Current = null;
        Succeeded = WriteQueue.Add([.. files.Values]);
        files.Clear();
    }
}
