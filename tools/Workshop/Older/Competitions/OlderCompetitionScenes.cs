/*
 * Registers development scenes that open competition windows directly. Three of them go through
 * OpenOverSeason, which saves a season, opens the menu with it and leaves an object behind that
 * waits for the season screen and only then creates the window. The fourth needs no menu: it puts
 * single parts on its own canvas, with a group and a cup made on the spot as their data.
 */
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Workshop;

/// <summary>Development scenes with parts of the competition screens that can't be reached from any menu.</summary>
static class OlderCompetitionScenes
{
    const int Club = 17;

    [DevelopmentScene("season summary")]
    static void OpenSeasonSummary(Scene scene) =>
        OpenOverSeason((owner, menu) => ShowSummary(owner, menu, GameModeType.Season));

    [DevelopmentScene("tournament summary")]
    static void OpenTournamentSummary(Scene scene) =>
        OpenOverSeason((owner, menu) => ShowSummary(owner, menu, GameModeType.Tournament));

    [DevelopmentScene("older match preview")]
    static void OpenMatchPreview(Scene scene) =>
        OpenOverSeason(
            (owner, menu) =>
            {
                // Relies on the season that OpenOverSeason has saved: its screen has to exist and
                // a match still has to be ahead.
                var season = menu.GetModeByType<FixtureScreen>(GameModeType.Season)!;
                var preview = owner.Add(new MatchPreview(owner));
                preview.SetTeams(season.NextMatch!.HomeTeamId, season.NextMatch.AwayTeamId, season);
                preview.Show();
            }
        );

    [DevelopmentScene("older cup parts")]
    static void BuildCupParts(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { IsMain = true });
        var canvas = new ScreenCanvas(new SceneObject("Parts")) { Shown = true };
        canvas.Add(new Backdrop(Backdrop.LeagueOfChampions, Colours.LeagueOfChampions));

        var cup = new LoCProgress();
        cup.CreateGroup(1, out var table);
        // The first club of the new group plays the part of the player's, so that its id is sure
        // to be in the table.
        int mine = table[0].ClubId;
        // Passed by ref, so the table may be a different one afterwards. The group below is
        // therefore set up only after this call.
        cup.GroupStage(mine, ref table);
        canvas.Add(new LoCGroup(Place.Top(0, 100, 1400, 384))).Setup(1, table, mine);

        var gate = canvas.Add(new CopaFinalNode(new(480, 740)));
        gate.Setup(SavedCompetitions.WriteCup(GameModeType.Copa, team: 1, stars: [3, 2, 3]));

        var answer = canvas.AddLabel(Place.TopLeft(1400, 700, 400, 80), TextStyle.LargeNumber);
        canvas.Add(new DebugMatchResult(Place.Top(100, 660, 520, 160))).SetCallback(text => answer.Text = text);
    }

    static void ShowSummary(SceneObject owner, MainMenu menu, GameModeType mode)
    {
        var profile = owner.Add(new UserProfile(owner, menu));
        profile.Setup(mode);
        profile.Show();
    }

    /// <summary>
    /// Opens the menu with a running season, then calls <paramref name="show"/> to open a window over it.
    /// </summary>
    static void OpenOverSeason(Action<SceneObject, MainMenu> show)
    {
        PreparedScene.OpenMenu(() =>
        {
            // Both calls use 5, so that the saved season and the current game agree on how far it
            // has got.
            SavedCompetitions.WriteSeason(Club, matchesPlayed: 5);
            GameInfo.Instance.SetSeasonGame(round: 5);
        });
        // Kept across scenes, so that a change of scene on the way to the menu doesn't remove the
        // opener before it has opened the window.
        new SceneObject("Older screen").Add(new SeasonWindowOpener { Show = show }).Object.KeepAcrossScenes();
    }

    /// <summary>
    /// Checks in each update whether the menu exists and its season screen is visible, then opens
    /// the window once.
    /// </summary>
    sealed class SeasonWindowOpener : Component
    {
        public required Action<SceneObject, MainMenu> Show { get; init; }

        protected override void OnUpdate()
        {
            if (MainMenu.Instance is { } menu && menu.GetBaseModeByType(GameModeType.Season) is { IsHidden: false })
            {
                // Disabled before Show runs, so that later updates don't open a second window.
                Enabled = false;
                Show(new SceneObject("Window"), menu);
            }
        }
    }
}
