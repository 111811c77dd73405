using System.Security.Cryptography;

namespace Engine;

/// <summary>A checksum at the end of a file, which shows whether the file is complete and undamaged.</summary>
static class Digest
{
    public static byte[] Append(byte[] content) => [.. content, .. SHA256.HashData(content)];

    public static string Compute(byte[] content) => Convert.ToHexString(SHA256.HashData(content));

    /// <summary>Returns the content without its checksum, or null if the two don't match.</summary>
    public static byte[]? VerifiedContent(byte[] file)
    {
        int length = file.Length - SHA256.HashSizeInBytes;
        if (length < 0)
        {
            return null;
        }
        byte[] content = file[..length];
        return file.AsSpan(length).SequenceEqual(SHA256.HashData(content)) ? content : null;
    }
}
