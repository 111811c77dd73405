using System.Security.Cryptography;

namespace Engine;

/// <summary>The list of files that the build writes: on each line a SHA-256 digest, a space and a path.</summary>
public static class ContentList
{
    const string FileName = "contents.txt";
    const int DigestLength = 2 * SHA256.HashSizeInBytes;

    /// <summary>Returns the first file of the folder that is missing or damaged, or null.</summary>
    public static string? FindDamagedFile(string folder)
    {
        string list = Path.Combine(folder, FileName);
        if (new FileInfo(list) is not { Exists: true, Length: > 0 })
        {
            return list;
        }
        foreach (string line in File.ReadLines(list))
        {
            if (line.Length <= DigestLength)
            {
                return list;
            }
            string file = Path.Combine(folder, line[(DigestLength + 1)..]);
            if (DigestOf(file) != line[..DigestLength])
            {
                return file;
            }
        }
        return null;
    }

    static string? DigestOf(string file)
    {
        try
        {
            using var stream = File.OpenRead(file);
            return Convert.ToHexString(SHA256.HashData(stream));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
