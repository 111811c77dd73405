namespace Strikora.Workshop;

public sealed class NameDictionaryLanguage
{
    public string Name { get; init; } = "";
    public int ID { get; init; }
    public string[] FirstNames { get; init; } = [];
    public string[] LastNames { get; init; } = [];

    public string GetRandomFirstName => PickRandom(FirstNames);
    public string GetRandomLastName => PickRandom(LastNames);

    static string PickRandom(string[] names) => names.Length > 0 ? names[GameRandom.Range(0, names.Length)] : "";
}
