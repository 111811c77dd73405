using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>The key of a picture, such as "Kits/17_home".</summary>
sealed class ReferenceFormat : JsonConverter<AssetReference<Texture>>
{
    public override AssetReference<Texture>? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetString() is { Length: > 0 } key ? new(key) : null;

    public override void Write(Utf8JsonWriter writer, AssetReference<Texture> value, JsonSerializerOptions options) => throw new NotSupportedException();
}
