using System.Buffers.Binary;
using System.Collections;
using System.Runtime.InteropServices;
using System.Text;

namespace Strikora.Foundation;

/// <summary>
/// A value of the encrypted file, with its name and type. Colours, quaternions and vectors are stored as lists of
/// floats. All numbers are little-endian.
/// </summary>
public sealed class DataRecord
{
    /// <summary>Written in place of the length of a text or list if the value is null.</summary>
    public const int NULL_KEY = -1;

    int typeId;

    public DataRecord(DataType type, object? data, string name)
    {
        Type = type;
        Data = data;
        Name = name;
    }

    public DataRecord(byte[] bytes, ref int byteIndex) => LoadFromBytes(bytes, ref byteIndex);

    public DataType Type
    {
        get => (DataType)typeId;
        set => typeId = (int)value;
    }
    public string Name { get; private set; } = "";
    public object? Data { get; private set; }

    public byte[] ToBytes()
    {
        var to = new List<byte>();
        to.AddRange(BitConverter.GetBytes(typeId));
        to.AddRange(StringToBytes(Name));
        if (Data == null)
        {
            to.AddRange(BitConverter.GetBytes(NULL_KEY));
            return [.. to];
        }
        to.AddRange(
            Type switch
            {
                DataType.Bool => [(bool)Data ? (byte)1 : (byte)0],
                DataType.BoolArray => BoolArrayToBytes((bool[])Data),
                DataType.Byte => [(byte)Data],
                DataType.ByteArray => [.. BitConverter.GetBytes(((byte[])Data).Length), .. (byte[])Data],
                DataType.Float => BitConverter.GetBytes((float)Data),
                DataType.Int => BitConverter.GetBytes((int)Data),
                DataType.IntArray => IntArrayToBytes((int[])Data),
                DataType.Long => BitConverter.GetBytes((long)Data),
                DataType.LongArray => LongArrayToBytes((long[])Data),
                DataType.String => StringToBytes((string)Data),
                DataType.StringArray => StringArrayToBytes((string[])Data),
                >= DataType.Bool and <= DataType.Vector4Array => FloatArrayToBytes((float[])Data),
                _ => throw new InvalidDataException("Unknown data format. ToBytes()"),
            }
        );
        return [.. to];
    }

    public void LoadFromBytes(byte[] bytes, ref int byteIndex)
    {
        typeId = ReadInt(bytes, ref byteIndex);
        Name =
            BytesToString(bytes, ref byteIndex)
            ?? throw new InvalidDataException("A value in the encrypted file has no name.");
        Data = Type switch
        {
            DataType.Bool => ReadBytes(bytes, ref byteIndex, 1)[0] != 0,
            DataType.BoolArray => BytesToBoolArray(bytes, ref byteIndex),
            DataType.Byte => ReadBytes(bytes, ref byteIndex, 1)[0],
            DataType.ByteArray => BytesToNumbers<byte>(bytes, ref byteIndex),
            DataType.Float => BinaryPrimitives.ReadSingleLittleEndian(ReadBytes(bytes, ref byteIndex, 4)),
            DataType.Int => ReadInt(bytes, ref byteIndex),
            DataType.IntArray => BytesToIntArray(bytes, ref byteIndex),
            DataType.Long => BinaryPrimitives.ReadInt64LittleEndian(ReadBytes(bytes, ref byteIndex, 8)),
            DataType.LongArray => BytesToLongArray(bytes, ref byteIndex),
            DataType.String => BytesToString(bytes, ref byteIndex),
            DataType.StringArray => BytesToStringArray(bytes, ref byteIndex),
            >= DataType.Bool and <= DataType.Vector4Array => BytesToNumbers<float>(bytes, ref byteIndex),
            _ => throw new InvalidDataException($"Unknown data format '{typeId}'. LoadFromBytes()"),
        };
    }

    static byte[] BoolArrayToBytes(bool[] values)
    {
        var bits = new byte[(values.Length + 7) / 8];
        for (int i = 0; i < values.Length; i++)
        {
            if (values[i])
            {
                bits[i / 8] |= (byte)(1 << i % 8);
            }
        }
        return [.. BitConverter.GetBytes(values.Length), .. bits];
    }

    static bool[]? BytesToBoolArray(byte[] bytes, ref int byteIndex)
    {
        int count = ReadInt(bytes, ref byteIndex);
        if (count == NULL_KEY)
        {
            return null;
        }
        var bits = ReadBytes(bytes, ref byteIndex, ((long)count + 7) / 8);
        var values = new bool[count];
        for (int i = 0; i < count; i++)
        {
            values[i] = (bits[i / 8] >> i % 8 & 1) != 0;
        }
        return values;
    }

    static byte[] IntArrayToBytes(int[] values) => NumbersToBytes<int>(values);

    static int[]? BytesToIntArray(byte[] bytes, ref int byteIndex) => BytesToNumbers<int>(bytes, ref byteIndex);

    static byte[] LongArrayToBytes(long[] values) => NumbersToBytes<long>(values);

    static long[]? BytesToLongArray(byte[] bytes, ref int byteIndex) => BytesToNumbers<long>(bytes, ref byteIndex);

    static byte[] FloatArrayToBytes(float[] values) => NumbersToBytes<float>(values);

    static byte[] StringToBytes(string value)
    {
        byte[] text = Encoding.UTF8.GetBytes(value);
        return [.. BitConverter.GetBytes(text.Length), .. text];
    }

    static string? BytesToString(byte[] bytes, ref int byteIndex)
    {
        int length = ReadInt(bytes, ref byteIndex);
        return length == NULL_KEY ? null : Encoding.UTF8.GetString(ReadBytes(bytes, ref byteIndex, length));
    }

    static byte[] StringArrayToBytes(string[] values) =>
        [.. BitConverter.GetBytes(values.Length), .. values.SelectMany(StringToBytes)];

    static string?[]? BytesToStringArray(byte[] bytes, ref int byteIndex)
    {
        int count = ReadInt(bytes, ref byteIndex);
        if (count == NULL_KEY)
        {
            return null;
        }
        if (count < 0 || count > (bytes.Length - byteIndex) / 4)
        {
            throw CreateTooLongException();
        }
        var values = new string?[count];
        for (int i = 0; i < count; i++)
        {
            values[i] = BytesToString(bytes, ref byteIndex);
        }
        return values;
    }

    static byte[] NumbersToBytes<T>(T[] values)
        where T : unmanaged => [.. BitConverter.GetBytes(values.Length), .. MemoryMarshal.AsBytes(values.AsSpan())];

    static T[]? BytesToNumbers<T>(byte[] bytes, ref int byteIndex)
        where T : unmanaged
    {
        int count = ReadInt(bytes, ref byteIndex);
        return count == NULL_KEY
            ? null
            : MemoryMarshal.Cast<byte, T>(ReadBytes(bytes, ref byteIndex, (long)count * Marshal.SizeOf<T>())).ToArray();
    }

    static int ReadInt(byte[] bytes, ref int byteIndex) =>
        BinaryPrimitives.ReadInt32LittleEndian(ReadBytes(bytes, ref byteIndex, 4));

    /// <summary>
    /// Reads the given number of bytes. The number may come from a damaged file, so it is checked before memory is
    /// allocated.
    /// </summary>
    static ReadOnlySpan<byte> ReadBytes(byte[] bytes, ref int byteIndex, long count)
    {
        if (count < 0 || count > bytes.Length - byteIndex)
        {
            throw CreateTooLongException();
        }
        byteIndex += (int)count;
        return bytes.AsSpan(byteIndex - (int)count, (int)count);
    }

    static InvalidDataException CreateTooLongException() => new("A value is longer than the file.");

    /// <summary>The value as text, for debugging. It never throws.</summary>
    public override string ToString()
    {
        try
        {
            return Describe();
        }
        catch (Exception e)
        {
            return e.Message;
        }
    }

    string Describe()
    {
        float[] Floats() => (float[])Data!;
        return Type switch
        {
            _ when Data == null => "[NULL]",
            DataType.Color => $"{Floats().ToColor()}",
            DataType.Quaternion => $"{Floats().ToQuaternion()}",
            DataType.Vector2 => $"{Floats().ToVector2()}",
            DataType.Vector3 => $"{Floats().ToVector3()}",
            DataType.Vector4 => $"{Floats().ToVector4()}",
            DataType.ColorArray => GetDisplayValue(Floats().ToColorArray()),
            DataType.QuaternionArray => GetDisplayValue(Floats().ToQuaternionArray()),
            DataType.Vector2Array => GetDisplayValue(Floats().ToVector2Array()),
            DataType.Vector3Array => GetDisplayValue(Floats().ToVector3Array()),
            DataType.Vector4Array => GetDisplayValue(Floats().ToVector4Array()),
            _ when Data is IEnumerable items and not string => GetDisplayValue(items),
            _ => System.Convert.ToString(Data, CultureInfo.InvariantCulture)!,
        };
    }

    static string GetDisplayValue(IEnumerable? items) =>
        string.Join(
            ", ",
            (items ?? Array.Empty<string>())
                .Cast<object?>()
                .Select(i => System.Convert.ToString(i, CultureInfo.InvariantCulture))
        );
}
