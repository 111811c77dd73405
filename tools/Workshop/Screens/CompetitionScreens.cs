using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The season, the tournament and their team hub, each with the team that has the longest name.</summary>
static class CompetitionScreens
{
    const int Matchdays = 9;
    const int AllLegs = 7;

    [Screen("season")]
    static void Season(GameDriver game) => OpenSeason(game, played: 5);

    [Screen("season-teams")]
    static void SeasonTeams(GameDriver game)
    {
        SavedGames.FinishCareer();
        game.OpenMenu();
        game.Press("menu_season");
    }

    [Screen("season-give-up-question")]
    static void GiveUp(GameDriver game)
    {
        Season(game);
        game.Press("label_startnew");
        game.Until("season_quit");
    }

    [Screen("season-full-table")]
    static void FullTable(GameDriver game)
    {
        Season(game);
        game.Press("season_fulltable");
    }

    [Screen("season-help")]
    static void SeasonHelp(GameDriver game)
    {
        Season(game);
        game.Press("help");
    }

    [Screen("season-over")]
    static void SeasonOver(GameDriver game) => OpenSeason(game, Matchdays);

    [Screen("season-preview")]
    static void Preview(GameDriver game)
    {
        Season(game);
        game.Press("pratcise_play");
        game.Until("label_continue");
    }

    [Screen("hub-squad")]
    static void Squad(GameDriver game)
    {
        Season(game);
        OpenHub(game);
    }

    [Screen("hub-help")]
    static void HubHelp(GameDriver game)
    {
        Squad(game);
        game.Press("help");
    }

    [Screen("hub-season-over")]
    static void HubAfterSeason(GameDriver game)
    {
        SeasonOver(game);
        OpenHub(game);
    }

    [Screen("hub-statistics")]
    static void Statistics(GameDriver game)
    {
        OpenTournament(game, legsWon: 2, knockedOut: true);
        OpenHub(game);
        game.Press("season");
        game.Press("table_assists");
    }

    [Screen("tournament-first-leg")]
    static void FirstLeg(GameDriver game) => OpenTournament(game, legsWon: 0);

    [Screen("tournament-return-leg")]
    static void ReturnLeg(GameDriver game) => OpenTournament(game, legsWon: 1);

    [Screen("tournament-quarter-final")]
    static void QuarterFinal(GameDriver game) => OpenTournament(game, legsWon: 3);

    [Screen("tournament-won")]
    static void Won(GameDriver game) => OpenTournament(game, AllLegs);

    [Screen("match-trophy")]
    static void Trophy(GameDriver game)
    {
        OpenTournament(game, AllLegs - 1);
        game.Press("pratcise_play");
        game.PlayPreview();
        game.EndMatch(mine: 2, theirs: 0);
    }

    [Screen("match-second-leg")]
    static void SecondLeg(GameDriver game)
    {
        ReturnLeg(game);
        game.Press("pratcise_play");
        game.PlayPreview();
        game.EndMatch(mine: 1, theirs: 0);
    }

    static void OpenSeason(GameDriver game, int played)
    {
        SavedGames.FinishCareer();
        SavedCompetitions.Season(SavedCompetitions.LongestNamedTeam(GameModeType.Season), played);
        game.OpenMenu();
        game.Press("menu_season");
        game.Press("label_continue");
        game.AwaitBanners();
    }

    static void OpenTournament(GameDriver game, int legsWon, bool knockedOut = false)
    {
        SavedGames.FinishCareer();
        int nation = SavedCompetitions.LongestNamedTeam(GameModeType.Tournament);
        SavedCompetitions.Tournament(nation, legsWon, knockedOut, SavedCompetitions.LongestScore);
        game.OpenMenu();
        game.Press("menu_tournament");
        game.Press("label_continue");
    }

    static void OpenHub(GameDriver game)
    {
        game.Back();
        game.Press("home_team");
    }
}
