/*
 * Opens the menu in a development scene, adds a tile for the level browser and registers the
 * screen template behind it. Build scrolls to the first tile and focuses it, then leaves a
 * coroutine running that gives later menus their own tile. BuildScreen lays out one map stop per
 * daily challenge and hands the map's parts to LevelsDebugUI, which handles selection and play.
 */
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The real menu with an additional tile that opens the level browser.</summary>
static class LevelBrowserScene
{
    const float MapMargin = 630;
    const float MapStopSpacing = 280;
    const float ModeTileSpacing = 392;

    static readonly Template screen = new("Level browser", BuildScreen);

    /// <summary>
    /// Runs before Build does, so the template is registered by the time the menu is changed.
    /// </summary>
    static LevelBrowserScene() => AssetSource<Template>.Register($"{GameModeType.Debug}/", _ => screen);

    [DevelopmentScene("level browser")]
    static void Build(Scene scene) =>
        PersistentCoroutine.RunInMenu(
            menu =>
            {
                menu.CareerClicked(audio: false);
                var tile = AddTile(menu);
                tile.parent.ScrollTo(tile);
                tile.parent.mainCanvas.StartFocusAt(tile.tile);
                PersistentCoroutine.Start(AddTileToLaterMenus(menu));
            },
            // Without daily challenges, the menu would unlock them now, and scroll away from the level browser's tile.
            prepare: () => SavedGames.WriteChallenges(roundsWon: 0, reward: 0)
        );

    /// <summary>Adds the tile again whenever the menu is rebuilt, which happens after each level.</summary>
    static IEnumerator<Wait> AddTileToLaterMenus(MainMenu menu)
    {
        while (true)
        {
            // The current menu is remembered on each round, so the wait ends only when a different
            // instance exists and no menu gets two tiles from this loop.
            yield return Wait.While(() => MainMenu.Instance == null || MainMenu.Instance == menu);
            menu = MainMenu.Instance!;
            AddTile(menu);
        }
    }

    static LevelsDebugCareerMode AddTile(MainMenu menu)
    {
        var modes = (ModesUI)menu.gamemodesWindow;
        var row = modes.scrollRect.Content;
        var owner = new SceneObject("Level browser tile");
        var tile = ModesLayout.NewTile(
            modes.careerModes.Length,
            Colours.DailyChallenge,
            CardPicture.Run,
            owner.Add<CardFigures>()
        );
        tile.Text = "Levels Debug";
        row.Add(tile);
        // The row doesn't get wider by adding a tile, so its size grows by one tile's spacing
        // here.
        row.Place = row.Place with { Size = row.Place.Size + new Vector2(ModeTileSpacing, 0) };
        var mode = owner.Add(
            new LevelsDebugCareerMode
            {
                mainMenu = menu,
                parent = modes,
                tile = tile,
                type = GameModeType.Debug,
                id = ModeScreens.TileIdOf(GameModeType.Debug),
            }
        );
        // Setup makes the tile active before Show is attached to the entry animation of the modes
        // window.
        mode.Setup();
        modes.entryAnimation += mode.Show;
        return mode;
    }

    static void BuildScreen(SceneObject owner)
    {
        DailyChallengeDefinition[] levels = [.. Database.DailyChallenges.AllLevels];
        // Stops are half a spacing apart, with one margin before the first and two after the last.
        // Five levels give 3 * 630 + 280 * 4 / 2 = 2450, with the last stop at 1190.
        var mapSize = new Vector2(3 * MapMargin + MapStopSpacing * (levels.Length - 1) / 2, 0);
        var parts = MapLayout.Build(owner, Backdrop.Blue, Colours.DailyChallenge, mapSize);
        foreach (var (index, level) in levels.Index())
        {
            // Stops zigzag between two heights, which leaves room for the half spacing. Index 3 is
            // at 630 + 280 * 3 / 2 = 1050 across and 720 down the other axis.
            var middle = new Vector2(MapMargin + MapStopSpacing * index / 2, index % 2 == 0 ? 400 : 720);
            parts.Map.AddStop(new LevelsDebugNode(middle) { Id = level.Id, Text = level.LocalizedTitle });
        }
        owner.Localize(parts.PlayButton, "pratcise_play");
        var page = parts.Panel.Add(new Element(MapLayout.PagePlace));
        owner.Add(
            new LevelsDebugUI
            {
                Type = GameModeType.Debug,
                Parts = parts,
                levelInfo = new LevelsDebugInfo
                {
                    title = parts.Title,
                    image = page.Add(new LevelPicture(Place.Fill(bottom: RankRows.Height + 12))),
                    ranks = page.Add(new RankRows(Place.BottomRow(0, 0, 0, RankRows.Height), Colours.DailyChallenge)),
                },
            }
        );
    }
}
