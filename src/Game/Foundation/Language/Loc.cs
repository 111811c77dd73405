namespace Strikora.Foundation;

/// <summary>The game's texts by key, in the language that the player has chosen or the device has.</summary>
public static class Loc
{
    public const string NotTranslated = "Not Translated", Unknown = "Unknown";

    static LocalizationManager? manager;
    static Localization? localization;
    static SystemLanguage currentLanguage;
    static string currentLanguageLabel = "";
    static bool ready;

    /// <summary>Whoever shows a text reads it again then.</summary>
    public static event Action? LanguageChanged;

    /// <summary>Such as "de"; empty when no language is active.</summary>
    public static string CurrentLanguageLabel { get { Begin(); return currentLanguageLabel; } }

    /// <summary>def when the key is empty, missing or has no text.</summary>
    public static string Get(string key, string def)
    {
        Begin();
        if (localization == null) return Unknown;
        return localization.Vocabulary?[key] is { Length: > 0 } text ? text : def;
    }

    public static bool KeyFound(string key)
    {
        Begin();
        return localization?.Vocabulary?[key] != null;
    }

    public static void ChangeLanguage(SystemLanguage lang, bool save)
    {
        Begin();
        currentLanguage = lang;
        localization = manager?.GetLocalizationBySystemLanguage(lang);
        currentLanguageLabel = localization?.LanguageLabel ?? "";
        if (localization != null) LanguageChanged?.Invoke();
        if (!save) return;
        Preferences.SetString("app_language", currentLanguageLabel);
        Preferences.Save();
    }

    /// <summary>The device's language, or the game's own where it has no texts for that.</summary>
    public static void ResetLanguage()
    {
        Begin();
        currentLanguage = LocalizationManager.DeviceLanguage;
        localization = manager?.GetLocalizationBySystemLanguage(currentLanguage);
        if (localization == null && manager != null)
        {
            currentLanguage = manager.DefaultSystemLanguage;
            localization = manager.GetLocalizationBySystemLanguage(currentLanguage);
        }
        currentLanguageLabel = manager?.GetLanguageLabelBySystemLanguage(currentLanguage) ?? "";
    }

    static void Begin()
    {
        if (ready) return;
        ready = true;
        manager = LocalizationManager.GetManager();
        if (manager == null) return;
        string label = Preferences.GetString("app_language");
        if (label == "") ResetLanguage();
        else ChangeLanguage(manager.GetSystemLanguageByLanguageLabel(label), false);
    }

    /// <summary>The next text asked for chooses the language anew.</summary>
    internal static void Forget() => (ready, manager, localization, currentLanguageLabel) = (false, null, null, "");
}
