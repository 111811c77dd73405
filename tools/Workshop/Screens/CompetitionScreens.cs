/*
 * Leads a GameDriver to the screens of the season, the tournament and the team hub by writing a
 * save and then pressing buttons as a player would. OpenSeason and OpenTournament set how far the
 * competition has got; the screen methods choose that number and add the last presses. OpenTeamHub
 * continues from an opened competition, so one of the two has to run before it.
 */
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Opens the season, the tournament and their team hub, each with the longest team name to check that it fits.
/// </summary>
static class CompetitionScreens
{
    /// <summary>
    /// Passed as the number of matchdays played, it leaves none to play and so gives the finished
    /// season; ShowSeason passes 5 and leaves 4.
    /// </summary>
    const int SeasonMatchdayCount = 9;
    const int TournamentLegCount = 7;

    [Screen("season")]
    static void ShowSeason(GameDriver game) => OpenSeason(game, playedMatchdays: 5);

    [Screen("season-teams")]
    static void ShowSeasonTeams(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenMenu();
        game.Press("menu_season");
    }

    [Screen("season-give-up-question")]
    static void ShowGiveUpQuestion(GameDriver game)
    {
        ShowSeason(game);
        game.Press("label_startnew");
        game.WaitFor("season_quit");
    }

    [Screen("season-full-table")]
    static void ShowFullTable(GameDriver game)
    {
        ShowSeason(game);
        game.Press("season_fulltable");
    }

    [Screen("season-help")]
    static void ShowSeasonHelp(GameDriver game)
    {
        ShowSeason(game);
        game.Press("help");
    }

    [Screen("season-over")]
    static void ShowSeasonOver(GameDriver game) => OpenSeason(game, SeasonMatchdayCount);

    [Screen("season-preview")]
    static void ShowMatchPreview(GameDriver game)
    {
        ShowSeason(game);
        game.Press("pratcise_play");
        game.WaitFor("label_continue");
    }

    [Screen("hub-squad")]
    static void ShowTeamHub(GameDriver game)
    {
        ShowSeason(game);
        OpenTeamHub(game);
    }

    [Screen("hub-help")]
    static void ShowTeamHubHelp(GameDriver game)
    {
        ShowTeamHub(game);
        game.Press("help");
    }

    [Screen("hub-season-over")]
    static void ShowTeamHubAfterSeason(GameDriver game)
    {
        ShowSeasonOver(game);
        OpenTeamHub(game);
    }

    [Screen("hub-statistics")]
    static void ShowSquadStatistics(GameDriver game)
    {
        OpenTournament(game, legsWon: 2, knockedOut: true);
        OpenTeamHub(game);
        game.Press("season");
        game.Press("table_assists");
    }

    [Screen("tournament-first-leg")]
    static void ShowFirstLeg(GameDriver game) => OpenTournament(game, legsWon: 0);

    [Screen("tournament-return-leg")]
    static void ShowReturnLeg(GameDriver game) => OpenTournament(game, legsWon: 1);

    [Screen("tournament-quarter-final")]
    static void ShowQuarterFinal(GameDriver game) => OpenTournament(game, legsWon: 3);

    [Screen("tournament-won")]
    static void ShowTournamentWon(GameDriver game) => OpenTournament(game, TournamentLegCount);

    [Screen("match-trophy")]
    static void ShowTournamentTrophy(GameDriver game)
    {
        // Six of the seven legs are won, so the match started here is the last one, and winning it
        // 2:0 brings the trophy.
        OpenTournament(game, TournamentLegCount - 1);
        game.Press("pratcise_play");
        game.StartPreviewedMatch();
        game.EndMatch(userGoals: 2, opponentGoals: 0);
    }

    [Screen("match-second-leg")]
    static void ShowSecondLegResult(GameDriver game)
    {
        // One leg is already won, so the match played below is the second leg and its result
        // closes the tie.
        ShowReturnLeg(game);
        game.Press("pratcise_play");
        game.StartPreviewedMatch();
        game.EndMatch(userGoals: 1, opponentGoals: 0);
    }

    static void OpenSeason(GameDriver game, int playedMatchdays)
    {
        // The career is finished first, then the competition is written, and only then does the
        // menu open, so that it finds both in the save. OpenTournament keeps the same order.
        SavedGames.WriteFinishedCareer();
        SavedCompetitions.WriteSeason(SavedCompetitions.FindTeamWithLongestName(GameModeType.Season), playedMatchdays);
        game.OpenMenu();
        game.Press("menu_season");
        game.Press("label_continue");
        game.WaitForBannersToEnd();
    }

    static void OpenTournament(GameDriver game, int legsWon, bool knockedOut = false)
    {
        SavedGames.WriteFinishedCareer();
        int nation = SavedCompetitions.FindTeamWithLongestName(GameModeType.Tournament);
        SavedCompetitions.WriteTournament(nation, legsWon, knockedOut, SavedCompetitions.WidestScore);
        game.OpenMenu();
        game.Press("menu_tournament");
        game.Press("label_continue");
    }

    static void OpenTeamHub(GameDriver game)
    {
        // The hub is entered from the home screen, so the open competition has to be left first.
        game.GoBack();
        game.Press("home_team");
    }
}
