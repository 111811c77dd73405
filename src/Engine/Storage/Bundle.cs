namespace Engine;

/// <summary>A transaction of file writes: those made while it is open reach the disk together.</summary>
public sealed class Bundle : IDisposable
{
    readonly Dictionary<string, PendingFile> files = [];
    int depth = 1;

    internal static Bundle? Current { get; private set; }

    /// <summary>
    /// Whether the files were accepted, like the result of <see cref="SafeFile.Write"/>. Valid after disposal.
    /// </summary>
    public bool Succeeded { get; private set; } = true;

    internal static Bundle Open()
    {
        if (Current == null)
        {
            return Current = new();
        }
        Current.depth++; // an inner transaction ends with the outer one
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
