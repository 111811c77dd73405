namespace Strikora.Foundation;

/// <summary>
/// Converts lists of floats into vectors, quaternions and colours. For a list of the wrong length, the result is a
/// default value, or null if an array was requested.
/// </summary>
public static class FloatArrayExt
{
    public static Vector2 ToVector2(this float[] v) => v is [var x, var y] ? new(x, y) : default;

    public static Vector3 ToVector3(this float[] v) => v is [var x, var y, var z] ? new(x, y, z) : default;

    public static Vector4 ToVector4(this float[] v) => v is [var x, var y, var z, var w] ? new(x, y, z, w) : default;

    public static Quaternion ToQuaternion(this float[] v) =>
        v is [var x, var y, var z, var w] ? new(x, y, z, w) : Quaternion.Identity;

    public static Colour ToColor(this float[] v) =>
        v is [var r, var g, var b, var a] ? Colour.FromFloats(r, g, b, a) : Colour.White;

    public static Vector2[]? ToVector2Array(this float[] v) => v.Chunkify(2)?.Select(ToVector2).ToArray();

    public static Vector3[]? ToVector3Array(this float[] v) => v.Chunkify(3)?.Select(ToVector3).ToArray();

    public static Vector4[]? ToVector4Array(this float[] v) => v.Chunkify(4)?.Select(ToVector4).ToArray();

    public static Quaternion[]? ToQuaternionArray(this float[] v) => v.Chunkify(4)?.Select(ToQuaternion).ToArray();

    public static Colour[]? ToColorArray(this float[] v) => v.Chunkify(4)?.Select(ToColor).ToArray();

    /// <summary>Splits a list into parts of equal length. Returns null if the last part would be shorter.</summary>
    public static IEnumerable<float[]>? Chunkify(this float[] values, int chunkSize) =>
        values.Length % chunkSize == 0 ? values.Chunk(chunkSize) : null;

    public static string[]? ToStringArray<T>(this T[]? values) => values?.Select(v => $"{v}").ToArray();
}
