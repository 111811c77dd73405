using Engine.Drawing;

namespace Strikora.Workshop;

public sealed class NationalityDefinition
{
    public string Name { get; init; } = "";
    public int ID { get; init; }
    public AssetReference<Texture>? Flag { get; init; }

    /// <summary>Id of the language whose first and last names suit this nationality.</summary>
    public int NameDictionaryId { get; init; }
}
