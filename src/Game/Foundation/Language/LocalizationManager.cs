namespace Strikora.Foundation;

/// <summary>Holds the game's languages, in the order in which the settings offer them.</summary>
public sealed class LocalizationManager : Component
{
    static LocalizationManager? instance;

    public SystemLanguage DefaultSystemLanguage { get; set; } = SystemLanguage.English;
    public string DefaultISOLabel => "en-GB";
    public Localization?[] Localizations { get; set; } = [];

    /// <summary>Returns the manager. If there is none yet, creates it, unless the caller forbids that.</summary>
    public static LocalizationManager? GetManager(bool dontCreate = false)
    {
        instance = instance.IfAlive() ?? World.Find<LocalizationManager>();
        return instance ?? (dontCreate ? null : instance = SupportedLanguages.Template.Create<LocalizationManager>());
    }

    public Localization? GetLocalizationBySystemLanguage(SystemLanguage lang) =>
        Array.Find(Localizations, l => l?.SystemLanguage == lang);

    public Localization? GetLocalizationByLabel(string label) =>
        Array.Find(Localizations, l => l?.LanguageLabel == label);

    public string GetLanguageLabelBySystemLanguage(SystemLanguage lang) =>
        GetLocalizationBySystemLanguage(lang)?.LanguageLabel ?? "";

    public LocalizationVocabulary? GetVocabularyBySystemLanguage(SystemLanguage lang) =>
        GetLocalizationBySystemLanguage(lang)?.Vocabulary;

    public SystemLanguage GetSystemLanguageByLanguageLabel(string label) =>
        GetLocalizationByLabel(label)?.SystemLanguage ?? SystemLanguage.Unknown;

    public IEnumerable<string> GetLanguageLabels() => Localizations.OfType<Localization>().Select(l => l.LanguageLabel);

    protected override void OnWake() => Object.KeepAcrossScenes();

    protected override void OnDestroyed()
    {
        if (instance == this)
        {
            instance = null;
        }
    }
}
