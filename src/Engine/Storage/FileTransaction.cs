namespace Engine;

/// <summary>A transaction of file writes: those made while it is open reach the disk together.</summary>
public sealed class FileTransaction : IDisposable
{
    readonly Dictionary<string, PendingFile> files = [];
    int nestingDepth = 1;

    internal static FileTransaction? Current { get; private set; }

    /// <summary>Whether all files were written, or queued for writing in the background. Valid after disposal.</summary>
    public bool Succeeded { get; private set; } = true;

    internal static FileTransaction Open()
    {
        if (Current == null)
        {
            return Current = new();
        }
        Current.nestingDepth++; // an inner transaction ends with the outer one
        return Current;
    }

    internal void Add(PendingFile file) => files[file.Path] = file;

    internal byte[]? Find(string path) => files.GetValueOrDefault(path)?.Content;

    public void Dispose()
    {
        if (--nestingDepth > 0 || Current != this)
        {
            return;
        }
        Current = null;
        Succeeded = WriteQueue.Add([.. files.Values]);
        files.Clear();
    }
}
