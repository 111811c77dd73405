using System.Buffers.Binary;

namespace Strikora.Foundation;

/// <summary>The first 25 bytes of the encrypted file. The header itself is never encrypted.</summary>
public sealed class FileHeader
{
    public const int VERSION_NUMBER = 1;
    public const int Length = 25;
    static ReadOnlySpan<byte> FILE_HEADER => "VSKCP"u8;

    public FileHeader() { }

    public FileHeader(ReadOnlySpan<byte> file)
    {
        if (file.Length < FILE_HEADER.Length)
        {
            throw new InvalidDataException("Invalid file size.");
        }
        if (!file.StartsWith(FILE_HEADER))
        {
            throw new InvalidDataException("Invalid file header.");
        }
        VersionNumber = BinaryPrimitives.ReadInt32LittleEndian(file[5..]);
        DictionaryLocation = BinaryPrimitives.ReadInt32LittleEndian(file[9..]);
        long ticks = BinaryPrimitives.ReadInt64LittleEndian(file[13..]);
        DateSaved = ticks >= 0 && ticks < DateTime.MaxValue.Ticks ? new(ticks) : null;
        Encryption = (EncryptionType)BinaryPrimitives.ReadInt32LittleEndian(file[21..]);
    }

    public int VersionNumber { get; } = VERSION_NUMBER;

    /// <summary>Position in the file, in bytes, at which the values begin.</summary>
    public int DictionaryLocation { get; }

    /// <summary>Local time at which the file was saved.</summary>
    public DateTime? DateSaved { get; }
    public EncryptionType Encryption { get; }

    public static byte[] Create(int versionNumber, int encryption)
    {
        var header = new byte[Length];
        FILE_HEADER.CopyTo(header);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(5), versionNumber);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(9), Length);
        BinaryPrimitives.WriteInt64LittleEndian(header.AsSpan(13), Clock.Now.Ticks);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(21), encryption);
        return header;
    }
}
