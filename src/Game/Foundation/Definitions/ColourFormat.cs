using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>[red, green, blue, opacity], each 0 to 255.</summary>
sealed class ColourFormat : JsonConverter<Colour>
{
    public override Colour Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        Span<byte> parts = [0, 0, 0, 255];
        for (int i = 0; reader.Read() && reader.TokenType != JsonTokenType.EndArray; i++) parts[i] = reader.GetByte();
        return new(parts[0], parts[1], parts[2], parts[3]);
    }

    public override void Write(Utf8JsonWriter writer, Colour value, JsonSerializerOptions options) => throw new NotSupportedException();
}
