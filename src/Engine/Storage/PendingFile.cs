namespace Engine;

/// <summary>The new content of a file, on its way to the disk. The path is a full one.</summary>
sealed record PendingFile(string Path, byte[] Content, bool OnlyOwner = false)
{
    public string Folder => System.IO.Path.GetDirectoryName(Path)!;
}
