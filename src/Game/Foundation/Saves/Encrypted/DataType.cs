namespace Strikora.Foundation;

/// <summary>The type of a value in the encrypted file. The file contains these numbers.</summary>
public enum DataType
{
    Bool = 1,
    BoolArray = 2,
    Byte = 3,
    ByteArray = 4,
    Color = 5,
    ColorArray = 6,
    Float = 7,
    FloatArray = 8,
    Int = 9,
    IntArray = 10,
    Long = 11,
    LongArray = 12,
    Quaternion = 13,
    QuaternionArray = 14,
    String = 15,
    StringArray = 16,
    Vector2 = 17,
    Vector2Array = 18,
    Vector3 = 19,
    Vector3Array = 20,
    Vector4 = 21,
    Vector4Array = 22,
}
