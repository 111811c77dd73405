using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>The supported languages, in the order in which the settings show them.</summary>
static class SupportedLanguages
{
    public static readonly Template Template = new(
        Core.LocalizationTemplatePath,
        root =>
            root.Add(
                new LocalizationManager
                {
                    Localizations =
                    [
                        new()
                        {
                            SystemLanguage = SystemLanguage.English,
                            LanguageLabel = "en",
                            IsoLabel = "en-GB",
                            Icon = Flag(7),
                        },
                        new()
                        {
                            SystemLanguage = SystemLanguage.German,
                            LanguageLabel = "de",
                            IsoLabel = "de-DE",
                            Icon = Flag(10),
                        },
                        new()
                        {
                            SystemLanguage = SystemLanguage.Spanish,
                            LanguageLabel = "es",
                            IsoLabel = "es-ES",
                            Icon = Flag(8),
                        },
                        new()
                        {
                            SystemLanguage = SystemLanguage.French,
                            LanguageLabel = "fr",
                            IsoLabel = "fr-FR",
                            Icon = Flag(6),
                        },
                        new()
                        {
                            SystemLanguage = SystemLanguage.Italian,
                            LanguageLabel = "it",
                            IsoLabel = "it-IT",
                            Icon = Flag(12),
                        },
                        new()
                        {
                            SystemLanguage = SystemLanguage.Portuguese,
                            LanguageLabel = "pt",
                            IsoLabel = "pt-BR",
                            Icon = Flag(2),
                        },
                        new()
                        {
                            SystemLanguage = SystemLanguage.Russian,
                            LanguageLabel = "ru",
                            IsoLabel = "ru-RU",
                            Icon = Flag(30),
                        },
                    ],
                }
            )
    );

    static AssetReference<Texture> Flag(int nation) => new($"Discs/{nation}");
}
