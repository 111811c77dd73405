namespace Strikora.Workshop;

/// <summary>First and last names by language, from which random players get their names.</summary>
public sealed class NameDictionary
{
    public NameDictionaryLanguage[] Languages { get; init; } = [];

    public NameDictionaryLanguage? GetDictionaryById(int id) => Array.Find(Languages, l => l.ID == id);
}
