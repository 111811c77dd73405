using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>A language of the game.</summary>
public sealed class Localization
{
    LocalizationVocabulary? vocabulary;

    public SystemLanguage SystemLanguage { get; init; }

    /// <summary>Two letters, used for the stored choice and as the name of its text file.</summary>
    public string LanguageLabel { get; init; } = "";
    public string IsoLabel { get; init; } = "";

    /// <summary>A flag for the settings.</summary>
    public AssetReference<Texture>? Icon { get; init; }

    /// <summary>Read from its file when first asked for.</summary>
    public LocalizationVocabulary Vocabulary
    {
        get =>
            vocabulary ??= LocalizationVocabulary.Read(
                Path.Combine(Device.ContentFolder, "texts", LanguageLabel + ".json")
            );
        init => vocabulary = value;
    }
}
