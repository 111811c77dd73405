namespace Strikora.Workshop;

public sealed class NameDictionaryLanguage
{
    public string Name { get; init; } = "";
    public int ID { get; init; }
    public string[] FirstNames { get; init; } = [];
    public string[] LastNames { get; init; } = [];

    public string GetRandomFirstName => Random(FirstNames);
    public string GetRandomLastName => Random(LastNames);

    static string Random(string[] names) => names.Length > 0 ? names[Chance.Range(0, names.Length)] : "";
}
