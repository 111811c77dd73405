namespace Strikora.Foundation;

/// <summary>The texts of one language. If two texts have the same key, the first one counts.</summary>
public sealed class LocalizationVocabulary
{
    LocalizationTerm?[]? terms;

    /// <summary>The texts by key, built at the first lookup.</summary>
    Dictionary<string, LocalizationTerm>? termByKey;

    public string LangKey { get; private set; } = "";
    public int TermsCount => terms?.Length ?? 0;

    public string? this[string key]
    {
        get
        {
            if (terms == null || string.IsNullOrEmpty(key))
            {
                return null;
            }
            if (termByKey == null)
            {
                termByKey = new(terms.Length);
                foreach (var term in terms)
                {
                    if (term != null)
                    {
                        termByKey.TryAdd(term.Key, term);
                    }
                }
            }
            return termByKey.GetValueOrDefault(key)?.Value;
        }
    }

    public LocalizationTerm? this[int index]
    {
        get => IndexIsValid(index) ? terms![index] : null;
        set
        {
            if (IndexIsValid(index))
            {
                terms![index] = value;
            }
            termByKey = null;
        }
    }

    public bool IndexIsValid(int index) => index >= 0 && index < TermsCount;

    public void Setup(string langKey, int numTerms)
    {
        LangKey = langKey;
        terms = new LocalizationTerm?[numTerms];
        termByKey = null;
    }

    /// <summary>Reads a JSON file of keys and texts. The file is named after its language.</summary>
    public static LocalizationVocabulary Read(string file)
    {
        var texts = Data.ReadFile<Dictionary<string, string>>(file) ?? [];
        return new()
        {
            LangKey = Path.GetFileNameWithoutExtension(file),
            terms = [.. texts.Select(text => new LocalizationTerm(text.Key, text.Value))],
        };
    }

    /// <summary>Returns the language key and a copy of all texts.</summary>
    public void Load(out string langKey, out LocalizationTerm?[]? copy)
    {
        langKey = LangKey;
        copy = terms?.Select(t => t == null ? null : new LocalizationTerm(t.Key, t.Value)).ToArray();
    }
}
