using Strikora.Foundation.Painting;

namespace Strikora.Workshop.Checks;

/// <summary>Everything in the content folder, read with strict checks and without the game's caches.</summary>
sealed class GameContent
{
    public static readonly string[] Languages = ["en", "de", "es", "fr", "it", "pt", "ru"];

    public readonly DatabaseContents Data;
    public readonly TeamLogoDatabase Logos;
    public readonly LevelingSettings Leveling;
    public readonly MapPlace[] Map;
    public readonly Dictionary<string, FormationSO> Formations = [];
    public readonly Dictionary<string, Dictionary<string, string>> Texts = [];
    public readonly Studio Studio = new(Path.Combine(Device.ContentFolder, "pictures"));

    public GameContent()
    {
        Definitions.Strict = true;
        try
        {
            Data = new();
            Logos = Definitions.Require<TeamLogoDatabase>("teamLogos");
            Leveling = Definitions.Require<LevelingSettings>("levelingSettings");
            Map = CareerMap.Load().Levels;
            foreach (string file in Directory.GetFiles(Path.Combine(Definitions.Folder, "formations")))
            {
                string name = Path.GetFileNameWithoutExtension(file);
                Formations[name] = Definitions.Require<FormationSO>($"formations/{name}");
            }
        }
        finally
        {
            Definitions.Strict = false;
        }
        foreach (string language in Languages)
        {
            Texts[language] = Engine.Data.ReadFile<Dictionary<string, string>>(
                Path.Combine(Device.ContentFolder, "texts", language + ".json")
            )!;
        }
    }
}
