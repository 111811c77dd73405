using Strikora.Menu;

namespace Strikora.Content;

/// <summary>
/// Provides the screens of the game modes as assets, so that each screen is created only when it is opened.
/// </summary>
static class ModeScreens
{
    static readonly Dictionary<GameModeType, Template> all = new()
    {
        [GameModeType.Career_Basics] = CareerLayout.Template,
        [GameModeType.Copa] = CopaLayout.Template,
        [GameModeType.Euro] = EuroLayout.Template,
        [GameModeType.LOC] = LoCLayout.Template,
        [GameModeType.Season] = SeasonLayout.Template,
        [GameModeType.Tournament] = TournamentLayout.Template,
        [GameModeType.DailyChallenges] = DailyChallengesLayout.Template,
        [GameModeType.QuickMatch] = QuickMatchLayout.Template,
    };

    /// <summary>Buttons and tiles refer to a mode by its position in this list.</summary>
    static readonly GameModeType[] modeOrder =
    [
        GameModeType.Career_Basics,
        GameModeType.DailyChallenges,
        GameModeType.Copa,
        GameModeType.LOC,
        GameModeType.Season,
        GameModeType.Tournament,
        GameModeType.QuickMatch,
        GameModeType.Euro,
        GameModeType.Debug,
    ];

    public static GameModeWrapper[] ModeWrappers =>
        [.. modeOrder.Select(type => new GameModeWrapper(type, new($"{type}/Screen")))];

    /// <summary>The position of a mode in the list, counted from 1. Tiles use it as their id.</summary>
    public static int TileIdOf(GameModeType type) => Array.IndexOf(modeOrder, type) + 1;

    internal static void ProvideAssets()
    {
        foreach (var (type, template) in all)
        {
            AssetSource<Template>.Register($"{type}/", _ => template);
        }
        AssetSource<TeamLogoDatabase>.Register(
            "TeamLogos/",
            _ => DefinitionFiles.LoadRequired<TeamLogoDatabase>("teamLogos")
        );
    }
}
