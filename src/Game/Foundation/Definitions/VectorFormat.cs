using System.Text.Json;
using System.Text.Json.Serialization;

namespace Strikora.Foundation;

/// <summary>[x, y, z]</summary>
sealed class VectorFormat : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        Span<float> parts = stackalloc float[3];
        for (int i = 0; reader.Read() && reader.TokenType != JsonTokenType.EndArray; i++) parts[i] = reader.GetSingle();
        return new(parts);
    }

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) => throw new NotSupportedException();
}
