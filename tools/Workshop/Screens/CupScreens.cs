/*
 * Brings a GameDriver to the maps, panels and questions of the Copa, Euro and LOC cups from
 * written saves. OpenMap writes a finished career and a cup, opens the map and returns the cup's
 * progress, from which callers take the id of the stop to select. OpenNextMapStop and
 * ScrollToStarCounter build on it. The routes for a lost match or a qualification record the last
 * result themselves before the menu opens, so that the menu has something new to report.
 */
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Opens the maps of the three cups, each with the longest team name and score to check that these fit.</summary>
static class CupScreens
{
    /// <summary>
    /// Stars for eight levels in order, 22 in all. Matches are only written together with this full
    /// list; a shorter list leaves the later levels pending.
    /// </summary>
    static readonly int[] starsToQualify = [3, 2, 3, 3, 2, 3, 3, 3];

    [Screen("cup-tiles")]
    static void ShowModeTiles(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        SavedCompetitions.WriteCup(
            GameModeType.Copa,
            SavedCompetitions.FindTeamWithLongestName(GameModeType.Copa),
            starsToQualify
        );
        SavedCompetitions.WriteSeason(SavedCompetitions.FindTeamWithLongestName(GameModeType.Season), matchesPlayed: 3);
        SavedCompetitions.WriteTournament(
            SavedCompetitions.FindTeamWithLongestName(GameModeType.Tournament),
            legsWon: 2
        );
        game.OpenMenu();
        game.Press("label_career");
        // The pattern also fails while the window is null, so this waits until the window exists
        // and accepts input. Hovering earlier could miss the button.
        game.WaitUntil(() => game.Menu.gamemodesWindow is { BlockInput: false });
        game.HoverOrFocus(VisibleScreen.FindButton("menu_season")!);
    }

    [Screen("cup-copa-new")]
    static void ShowNewCopa(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenMenu();
        game.OpenMode(GameModeType.Copa);
        game.WaitFor("tournament_choose");
    }

    [Screen("cup-copa-teams")]
    static void ShowCopaTeams(GameDriver game)
    {
        ShowNewCopa(game);
        game.Press("tournament_choose");
    }

    [Screen("cup-restart-question")]
    static void ShowRestartQuestion(GameDriver game)
    {
        var campaign = OpenMap(game, GameModeType.LOC, starsToQualify, matchesWon: 0).Save!;
        // Selects the first level whether or not it is won, since a cup in progress is enough to
        // bring up the question about starting again.
        game.SelectStop(GameModeType.LOC, campaign.Items.First().LevelId);
        game.Press("tournament_choose");
        game.WaitFor("copa_restart_desc");
    }

    [Screen("cup-restart-teams")]
    static void ShowRestartTeams(GameDriver game)
    {
        ShowRestartQuestion(game);
        game.Press("label_continue");
        game.WaitForMenu();
    }

    /// <summary>
    /// Two levels have stars, so the third is the next pending one and its panel opens.
    /// </summary>
    [Screen("cup-copa-level")]
    static void ShowCopaLevel(GameDriver game) => OpenNextMapStop(game, GameModeType.Copa, [3, 2]);

    [Screen("cup-copa-group")]
    static void ShowCopaGroupMatch(GameDriver game) =>
        OpenNextMapStop(game, GameModeType.Copa, starsToQualify, matchesWon: 2);

    [Screen("cup-copa-trophy")]
    static void ShowCopaTrophy(GameDriver game) =>
        OpenNextMapStop(game, GameModeType.Copa, starsToQualify, matchesWon: 8);

    [Screen("cup-euro-level")]
    static void ShowEuroLevel(GameDriver game) => OpenNextMapStop(game, GameModeType.Euro, [3, 2, 3, 3, 2, 3]);

    [Screen("cup-euro-play-off")]
    static void ShowEuroPlayOff(GameDriver game) =>
        OpenNextMapStop(game, GameModeType.Euro, starsToQualify, matchesWon: 5);

    [Screen("cup-euro-trophy")]
    static void ShowEuroTrophy(GameDriver game) =>
        OpenNextMapStop(game, GameModeType.Euro, starsToQualify, matchesWon: 7);

    [Screen("cup-loc-level")]
    static void ShowLoCLevel(GameDriver game) => OpenNextMapStop(game, GameModeType.LOC, [3]);

    [Screen("cup-loc-trophy")]
    static void ShowLoCTrophy(GameDriver game) =>
        OpenNextMapStop(game, GameModeType.LOC, starsToQualify, matchesWon: 7);

    [Screen("cup-loc-dial")]
    static void ShowStarCounter(GameDriver game) => ScrollToStarCounter(game, [2, 2, 1, 1, 3, 2]);

    [Screen("cup-loc-dial-unfinished")]
    static void ShowUnfinishedStarCounter(GameDriver game) => ScrollToStarCounter(game, [3, 3, 3, 3, 3]);

    [Screen("cup-loc-ties")]
    static void ShowLoCTies(GameDriver game) => OpenNextMapStop(game, GameModeType.LOC, starsToQualify, matchesWon: 3);

    [Screen("cup-loc-lost")]
    static void ShowLoCLegLost(GameDriver game)
    {
        OpenMenuAfterLostLeg(game);
        game.WaitForBannersToEnd();
    }

    /// <summary>
    /// Opens the menu after a lost match of a tie. First the banner of an achievement appears, then a bubble about the
    /// defeat.
    /// </summary>
    static void OpenMenuAfterLostLeg(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        int club = SavedCompetitions.FindTeamWithLongestName(GameModeType.LOC);
        var cup = SavedCompetitions.WriteCup(GameModeType.LOC, club, starsToQualify, matchesWon: 1);
        // The index equals the number of matches won: after one win, GetMatch(1) is the next
        // match. The Copa route below does the same with 2.
        int leg = cup.Save!.GetMatch(1)!.LevelId;
        // Makes this leg the current game before its result is recorded. The stage is the same
        // number as the match index.
        GameInfo.Instance.SetLoCGame(leg, stage: 1);
        // A clear 0:3 needs no shootout, hence null.
        cup.RecordMatch(leg, myScore: 0, theirScore: 3, wonShootout: null, club);
        game.OpenMenu();
    }

    [Screen("cup-copa-lost")]
    static void ShowCopaMatchLost(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        int nation = SavedCompetitions.FindTeamWithLongestName(GameModeType.Copa);
        var cup = SavedCompetitions.WriteCup(GameModeType.Copa, nation, starsToQualify, matchesWon: 2);
        int match = cup.Save!.GetMatch(2)!.LevelId;
        GameInfo.Instance.SetCopaGame(match, round: 0, stage: 2);
        cup.RecordMatch(match, myScore: 0, theirScore: 3, wonShootout: null, nation);
        game.OpenMenu();
        game.WaitForBannersToEnd();
    }

    /// <summary>Opens the menu after the last level has brought enough stars to qualify.</summary>
    [Screen("cup-euro-qualified")]
    static void ShowEuroQualification(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        int nation = SavedCompetitions.FindTeamWithLongestName(GameModeType.Euro);
        // Leaves out the last entry, so seven levels are won with 19 stars and one level stays
        // pending.
        var cup = SavedCompetitions.WriteCup(GameModeType.Euro, nation, starsToQualify[..^1]);
        int last = cup.Save!.Items.First(item => item.IsPending).LevelId;
        // The eighth level adds 3 stars to the 19 and reaches 22, the total of the full list.
        // Winning it separately, after the cup is written, makes the qualification news when the
        // menu opens.
        SavedCompetitions.WriteLevelWin(cup, nation, last, stars: 3);
        game.OpenMenu();
        game.WaitFor("copa_qualified");
    }

    /// <summary>
    /// Stops as soon as the menu is open, while the banner can still be seen; ShowLoCLegLost takes
    /// the same route but waits until the banners have gone.
    /// </summary>
    [Screen("achievement-banner")]
    static void ShowAchievementBanner(GameDriver game) => OpenMenuAfterLostLeg(game);

    /// <summary>Opens a cup's map with the panel of the next level or match.</summary>
    static void OpenNextMapStop(GameDriver game, GameModeType mode, int[] stars, int matchesWon = 0)
    {
        var campaign = OpenMap(game, mode, stars, matchesWon).Save!;
        // Levels stand before matches, so a pending level is chosen ahead of any match. With all
        // levels won and matchesWon at 3, the fourth match is chosen. First throws if nothing is
        // pending, so a cup that is won to the end can't be opened this way.
        game.SelectStop(mode, campaign.Items.Concat(campaign.Matches).First(item => item.IsPending).LevelId);
    }

    static void ScrollToStarCounter(GameDriver game, int[] stars)
    {
        OpenMap(game, GameModeType.LOC, stars, matchesWon: 0);
        var map = game.Menu.GetModeByType<TournamentScreens.CupUI>(GameModeType.LOC)!;
        // The gate may lie outside the visible part of the map, so the map is scrolled along one
        // axis until the gate is in the middle.
        map.Parts.Map.ScrollToCenter(map.qualificationGate, axis: 0);
    }

    /// <summary>
    /// Returns the same progress that was written before the menu opened, so its level ids fit the
    /// map on screen. The mode picks both the team and the map, which keeps them matched.
    /// </summary>
    static CupProgress OpenMap(GameDriver game, GameModeType mode, int[] stars, int matchesWon)
    {
        SavedGames.WriteFinishedCareer();
        int team = SavedCompetitions.FindTeamWithLongestName(mode);
        var cup = SavedCompetitions.WriteCup(mode, team, stars, matchesWon, SavedCompetitions.WidestScore);
        game.OpenMenu();
        game.OpenMode(mode);
        return cup;
    }
}
