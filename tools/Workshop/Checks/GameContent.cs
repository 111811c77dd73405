using Strikora.Foundation.Painting;

namespace Strikora.Workshop.Checks;

/// <summary>All data in the content folder, read with strict checks and without the game's caches.</summary>
sealed class GameContent
{
    public static readonly string[] Languages = ["en", "de", "es", "fr", "it", "pt", "ru"];

    public readonly DatabaseContents Data;
    public readonly TeamLogoDatabase Logos;
    public readonly LevelingSettings Leveling;
    public readonly MapGridPosition[] CareerMapPositions;
    public readonly Dictionary<string, FormationSO> Formations = [];
    public readonly Dictionary<string, Dictionary<string, string>> Texts = [];
    public readonly PicturePainter Painter = new(Path.Combine(Device.ContentFolder, "pictures"));

    public GameContent()
    {
        DefinitionFiles.RefusesUnknownFields = true;
        try
        {
            Data = new();
            Logos = DefinitionFiles.LoadRequired<TeamLogoDatabase>("teamLogos");
            Leveling = DefinitionFiles.LoadRequired<LevelingSettings>("levelingSettings");
            CareerMapPositions = CareerMap.Load().Levels;
            foreach (string file in Directory.GetFiles(Path.Combine(DefinitionFiles.Folder, "formations")))
            {
                string name = Path.GetFileNameWithoutExtension(file);
                Formations[name] = DefinitionFiles.LoadRequired<FormationSO>($"formations/{name}");
            }
        }
        finally
        {
            DefinitionFiles.RefusesUnknownFields = false;
        }
        foreach (string language in Languages)
        {
            Texts[language] = Engine.Data.ReadFile<Dictionary<string, string>>(
                Path.Combine(Device.ContentFolder, "texts", language + ".json")
            )!;
        }
    }
}
