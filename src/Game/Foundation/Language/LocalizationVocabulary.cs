namespace Strikora.Foundation;

/// <summary>A language's texts. Of two with one key the first counts.</summary>
public sealed class LocalizationVocabulary
{
    LocalizationTerm?[]? terms;

    /// <summary>Built at the first lookup.</summary>
    Dictionary<string, LocalizationTerm>? byKey;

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
            if (byKey == null)
            {
                byKey = new(terms.Length);
                foreach (var term in terms)
                {
                    if (term != null)
                    {
                        byKey.TryAdd(term.Key, term);
                    }
                }
            }
            return byKey.GetValueOrDefault(key)?.Value;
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
            byKey = null;
        }
    }

    public bool IndexIsValid(int index) => index >= 0 && index < TermsCount;

    public void Setup(string langKey, int numTerms)
    {
        LangKey = langKey;
        terms = new LocalizationTerm?[numTerms];
        byKey = null;
    }

    /// <summary>A file of keys and texts, named after its language.</summary>
    public static LocalizationVocabulary Read(string file)
    {
        var texts = Data.ReadFile<Dictionary<string, string>>(file) ?? [];
        return new()
        {
            LangKey = Path.GetFileNameWithoutExtension(file),
            terms = [.. texts.Select(text => new LocalizationTerm(text.Key, text.Value))],
        };
    }

    /// <summary>Hands out a copy.</summary>
    public void Load(out string langKey, out LocalizationTerm?[]? copy)
    {
        langKey = LangKey;
        copy = terms?.Select(t => t == null ? null : new LocalizationTerm(t.Key, t.Value)).ToArray();
    }
}
