namespace Engine;

/// <summary>A file write that is still queued. The path is absolute.</summary>
sealed record PendingFile(string Path, byte[] Content, bool OnlyOwnerCanRead = false)
{
    public string Folder => System.IO.Path.GetDirectoryName(Path)!;
}
