using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>A language of the game.</summary>
public sealed class Localization
{
    public SystemLanguage SystemLanguage { get; init; }
    /// <summary>Two letters, as the player's choice is stored.</summary>
    public string LanguageLabel { get; init; } = "";
    public string IsoLabel { get; init; } = "";
    /// <summary>A flag for the settings.</summary>
    public AssetReference<Texture>? Icon { get; init; }
    public LocalizationVocabulary? Vocabulary { get; init; }
}
