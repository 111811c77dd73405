namespace Strikora.Workshop;

/// <summary>First and last names by language, for making up players.</summary>
public sealed class NameDictionary
{
    public NameDictionaryLanguage[] Languages { get; init; } = [];

    public NameDictionaryLanguage? GetDictionaryById(int id) => Array.Find(Languages, l => l.ID == id);
}
