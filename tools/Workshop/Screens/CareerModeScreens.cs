using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Opens the career map, the choice of team and kit, the celebrations and the trophy room for tests and pictures.
/// </summary>
static class CareerModeScreens
{
    const int FirstTrophyMapStopId = 5;

    [Screen("career-at-first")]
    static void ShowNewCareer(GameDriver game) => game.OpenCareer();

    [Screen("career-team-selection")]
    static void ShowTeamSelection(GameDriver game)
    {
        ShowNewCareer(game);
        game.Press("season_choose");
    }

    [Screen("career-first-drill")]
    static void ShowFirstDrill(GameDriver game)
    {
        ShowTeamSelection(game);
        game.Press("season_choose");
        game.WaitFor("pratcise_play");
        game.WaitForAnimations();
    }

    [Screen("career-begun-at-home")]
    static void ShowHomeAfterCareerStart(GameDriver game)
    {
        ShowFirstDrill(game);
        game.Restart();
    }

    [Screen("career-friendly")]
    static void ShowFriendlyMatch(GameDriver game)
    {
        ShowFirstDrill(game);
        game.Press("career_52_label");
    }

    [Screen("career-kit")]
    static void ShowKitChoice(GameDriver game)
    {
        ShowFirstDrill(game);
        game.Press("kit");
    }

    [Screen("career-kit-locked")]
    static void ShowLockedKit(GameDriver game)
    {
        ShowKitChoice(game);
        var kits = game.Menu.chooseKitWindow.canvas.MainButton!;
        game.Press(kits);
        game.Press(kits);
        game.WaitFor("label_toshop");
    }

    [Screen("career-trophy-waits")]
    static void ShowTrophyToClaim(GameDriver game) => OpenMapStop(game, FirstTrophyMapStopId);

    [Screen("career-locked-special")]
    static void ShowLockedSpecialLevel(GameDriver game)
    {
        OpenMapStop(game, 10);
        game.SelectCareerStop(29);
    }

    [Screen("career-locked-level")]
    static void ShowLockedLevel(GameDriver game)
    {
        OpenMapStop(game, 10);
        game.SelectCareerStop(13);
    }

    [Screen("career-finished-level")]
    static void ShowFinishedLevel(GameDriver game)
    {
        OpenMapStop(game, 10);
        game.SelectCareerStop(2);
    }

    [Screen("career-locks-at-home")]
    static void ShowLockHintAtHome(GameDriver game)
    {
        game.OpenMenu();
        game.Press(game.Menu.mainButtonsWindow.unlockableButtons[^1].button);
    }

    [Screen("career-reward-waits")]
    static void ShowRewardBeforeTap(GameDriver game)
    {
        ShowTrophyToClaim(game);
        game.Press("mainmenu_reward_claim");
        game.WaitFor("tap_continue");
    }

    [Screen("career-reward")]
    static void ShowReward(GameDriver game)
    {
        ShowTrophyToClaim(game);
        game.ClaimTrophy();
    }

    [Screen("career-reward-unlocks")]
    static void ShowRewardWithUnlocks(GameDriver game)
    {
        OpenMapStop(game, Core.BasicsLastTrophyNodeId);
        game.ClaimTrophy();
    }

    [Screen("career-complete")]
    static void ShowCareerCompleted(GameDriver game)
    {
        ShowRewardWithUnlocks(game);
        game.Press("label_continue");
        game.WaitFor("career_won");
        game.WaitForBannersToEnd();
        game.WaitFor("label_continue");
    }

    [Screen("career-level-up")]
    static void ShowLevelUp(GameDriver game) => Celebrate(game, menu => menu.LevelUp(1, 2));

    [Screen("career-overlay-division-up")]
    static void ShowDivisionUp(GameDriver game) =>
        Celebrate(game, menu => menu.DivisionUp(true, 2, 3, doubleRewards: true));

    [Screen("career-overlay-cup-updated")]
    static void ShowCupUpdated(GameDriver game) =>
        ShowUpdatedCup(game, Core.LoCProgressSaveFile, new LoCProgressSave(numNodes: 8, version: 2));

    [Screen("career-overlay-cup-won")]
    static void ShowCupWon(GameDriver game) =>
        ShowCupResult(game, GameModeType.LOC, matchesWon: 7, Core.TypeLoCPlayoff);

    [Screen("career-overlay-copa-updated")]
    static void ShowCopaUpdated(GameDriver game) =>
        ShowUpdatedCup(game, Core.CopaProgressSaveFile, new CopaProgressSave(numNodes: 10, version: 1));

    [Screen("career-overlay-copa-open")]
    static void ShowCopaOpened(GameDriver game) =>
        ShowCupResult(game, GameModeType.Copa, matchesWon: 0, Core.TypeCopaQualify);

    [Screen("career-overlay-copa-won")]
    static void ShowCopaWon(GameDriver game) =>
        ShowCupResult(game, GameModeType.Copa, matchesWon: 8, Core.TypeCopaPlayoff);

    [Screen("career-overlay-euro-won")]
    static void ShowEuroWon(GameDriver game) =>
        ShowCupResult(game, GameModeType.Euro, matchesWon: 7, Core.TypeEuroPlayoff);

    [Screen("career-overlay-tournament-won")]
    static void ShowTournamentWon(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        SavedCompetitions.WriteTournament(
            SavedCompetitions.FindTeamWithLongestName(GameModeType.Tournament),
            legsWon: 7
        );
        ShowResult(game, Core.TypeTournament);
    }

    [Screen("career-overlay-tournament-over")]
    static void ShowTournamentOver(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        int nation = SavedCompetitions.FindTeamWithLongestName(GameModeType.Tournament);
        SavedCompetitions.WriteTournament(nation, legsWon: 2, knockedOut: true);
        ShowResult(game, Core.TypeTournament);
    }

    [Screen("career-overlay-season-over")]
    static void ShowSeasonOver(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        var schedule = NewSeason.Begin(17).Schedule;
        for (int round = 1; round <= schedule.NumGames; round++)
        {
            schedule.ContinueProgress(round, myTeam: 17, homeScore: 0, awayScore: 1, keepSides: false);
        }
        GameData.SetInt(Core.SelectedSeasonTeamIDKey, 17);
        ShowResult(game, Core.TypeSeason);
    }

    [Screen("career-team-record")]
    static void ShowTeamRecord(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        NewSeason.Begin(17);
        GameData.SetInt(Core.SelectedSeasonTeamIDKey, 17);
        game.OpenMenu();
        game.Press("menu_season");
    }

    [Screen("career-trophies-to-claim")]
    static void ShowTrophiesToClaim(GameDriver game)
    {
        SavedGames.WriteCareerUpTo(25);
        game.OpenMenu();
        game.Press("home_trophies");
        game.Press("mainmenu_reward_claim");
    }

    [Screen("career-trophies-challenges")]
    static void ShowTrophiesOfChallenges(GameDriver game)
    {
        game.OpenMenu();
        game.Press("home_trophies");
        game.Press("gamemode_challenges");
    }

    [Screen("career-trophies-cups")]
    static void ShowTrophiesOfCups(GameDriver game)
    {
        PreparedSaves.Write("champion");
        game.OpenMenu();
        game.Press("home_trophies");
        game.Press("label_events");
        game.WaitForAnimations();
    }

    static void OpenMapStop(GameDriver game, int stopId)
    {
        SavedGames.WriteCareerUpTo(stopId);
        game.OpenCareer();
        game.SelectCareerStop(stopId);
    }

    static void ShowCupResult(GameDriver game, GameModeType mode, int matchesWon, int result)
    {
        SavedGames.WriteFinishedCareer();
        int team = SavedCompetitions.FindTeamWithLongestName(mode);
        SavedCompetitions.WriteCup(mode, team, stars: [3, 3, 3, 3, 3, 3, 3, 3], matchesWon);
        ShowResult(game, result);
    }

    /// <summary>Opens the menu as after the last match of a competition: with a message about the result.</summary>
    static void ShowResult(GameDriver game, int result)
    {
        Preferences.SetInt(Core.ResultCodeKey, result);
        Preferences.Save();
        OpenMenuWithMessage(game);
    }

    /// <summary>Opens the menu with the save of an older version, in which this cup was different.</summary>
    static void ShowUpdatedCup(GameDriver game, string file, CupProgressSave save)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenMenu();
        Core.Save(file, save);
        game.Kill();
        OpenMenuWithMessage(game);
    }

    static void OpenMenuWithMessage(GameDriver game)
    {
        Scenes.Load(Core.SceneMainMenu);
        game.WaitFor("label_continue");
        game.WaitForAnimations();
    }

    static void Celebrate(GameDriver game, Action<MainMenu> show)
    {
        game.OpenMenu();
        show(game.Menu);
        game.WaitFor("label_continue");
        game.WaitForAnimations();
    }
}
