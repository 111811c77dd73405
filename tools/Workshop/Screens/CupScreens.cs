using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// The maps of the three cups, each with the team that has the longest name and with the longest score.
/// </summary>
static class CupScreens
{
    static readonly int[] qualified = [3, 2, 3, 3, 2, 3, 3, 3];

    [Screen("cup-tiles")]
    static void Tiles(GameDriver game)
    {
        SavedGames.FinishCareer();
        SavedCompetitions.Cup(GameModeType.Copa, SavedCompetitions.LongestNamedTeam(GameModeType.Copa), qualified);
        SavedCompetitions.Season(SavedCompetitions.LongestNamedTeam(GameModeType.Season), played: 3);
        SavedCompetitions.Tournament(SavedCompetitions.LongestNamedTeam(GameModeType.Tournament), legsWon: 2);
        game.OpenMenu();
        game.Press("label_career");
        game.Await(() => game.Menu.gamemodesWindow is { BlockInput: false });
        game.Reach(Sight.Button("menu_season")!);
    }

    [Screen("cup-copa-new")]
    static void New(GameDriver game)
    {
        SavedGames.FinishCareer();
        game.OpenMenu();
        game.OpenTile(GameModeType.Copa);
        game.Until("tournament_choose");
    }

    [Screen("cup-copa-teams")]
    static void Teams(GameDriver game)
    {
        New(game);
        game.Press("tournament_choose");
    }

    [Screen("cup-restart-question")]
    static void RestartQuestion(GameDriver game)
    {
        var campaign = OpenMap(game, GameModeType.LOC, qualified, matchesWon: 0).Save!;
        game.SelectStop(GameModeType.LOC, campaign.Items.First().LevelId);
        game.Press("tournament_choose");
        game.Until("copa_restart_desc");
    }

    [Screen("cup-restart-teams")]
    static void RestartTeams(GameDriver game)
    {
        RestartQuestion(game);
        game.Press("label_continue");
        game.AwaitMenu();
    }

    [Screen("cup-copa-level")]
    static void CopaLevel(GameDriver game) => Open(game, GameModeType.Copa, [3, 2]);

    [Screen("cup-copa-group")]
    static void CopaGroup(GameDriver game) => Open(game, GameModeType.Copa, qualified, matchesWon: 2);

    [Screen("cup-copa-trophy")]
    static void CopaTrophy(GameDriver game) => Open(game, GameModeType.Copa, qualified, matchesWon: 8);

    [Screen("cup-euro-level")]
    static void EuroLevel(GameDriver game) => Open(game, GameModeType.Euro, [3, 2, 3, 3, 2, 3]);

    [Screen("cup-euro-play-off")]
    static void EuroPlayOff(GameDriver game) => Open(game, GameModeType.Euro, qualified, matchesWon: 5);

    [Screen("cup-euro-trophy")]
    static void EuroTrophy(GameDriver game) => Open(game, GameModeType.Euro, qualified, matchesWon: 7);

    [Screen("cup-loc-level")]
    static void LoCLevel(GameDriver game) => Open(game, GameModeType.LOC, [3]);

    [Screen("cup-loc-trophy")]
    static void LoCTrophy(GameDriver game) => Open(game, GameModeType.LOC, qualified, matchesWon: 7);

    [Screen("cup-loc-dial")]
    static void Dial(GameDriver game) => ShowDial(game, [2, 2, 1, 1, 3, 2]);

    [Screen("cup-loc-dial-unfinished")]
    static void DialUnfinished(GameDriver game) => ShowDial(game, [3, 3, 3, 3, 3]);

    [Screen("cup-loc-ties")]
    static void Ties(GameDriver game) => Open(game, GameModeType.LOC, qualified, matchesWon: 3);

    [Screen("cup-loc-lost")]
    static void Lost(GameDriver game)
    {
        LoseLeg(game);
        game.AwaitBanners();
    }

    /// <summary>
    /// Opens the menu after a lost match of a tie. An achievement's banner shows first, and then the bubble.
    /// </summary>
    static void LoseLeg(GameDriver game)
    {
        SavedGames.FinishCareer();
        int club = SavedCompetitions.LongestNamedTeam(GameModeType.LOC);
        var cup = SavedCompetitions.Cup(GameModeType.LOC, club, qualified, matchesWon: 1);
        int leg = cup.Save!.GetMatch(1)!.LevelId;
        GameInfo.Instance.SetLoCGame(leg, stage: 1);
        cup.RecordMatch(leg, myScore: 0, theirScore: 3, wonShootout: null, club);
        game.OpenMenu();
    }

    [Screen("cup-copa-lost")]
    static void CopaLost(GameDriver game)
    {
        SavedGames.FinishCareer();
        int nation = SavedCompetitions.LongestNamedTeam(GameModeType.Copa);
        var cup = SavedCompetitions.Cup(GameModeType.Copa, nation, qualified, matchesWon: 2);
        int match = cup.Save!.GetMatch(2)!.LevelId;
        GameInfo.Instance.SetCopaGame(match, round: 0, stage: 2);
        cup.RecordMatch(match, myScore: 0, theirScore: 3, wonShootout: null, nation);
        game.OpenMenu();
        game.AwaitBanners();
    }

    /// <summary>Opens the menu after the last level has brought enough stars to qualify.</summary>
    [Screen("cup-euro-qualified")]
    static void Qualified(GameDriver game)
    {
        SavedGames.FinishCareer();
        int nation = SavedCompetitions.LongestNamedTeam(GameModeType.Euro);
        var cup = SavedCompetitions.Cup(GameModeType.Euro, nation, qualified[..^1]);
        int last = cup.Save!.Items.First(item => item.IsWaiting).LevelId;
        SavedCompetitions.WinLevel(cup, nation, last, stars: 3);
        game.OpenMenu();
        game.Until("copa_qualified");
    }

    [Screen("achievement-banner")]
    static void Banner(GameDriver game) => LoseLeg(game);

    /// <summary>Opens a cup's map with the panel of the next level or match.</summary>
    static void Open(GameDriver game, GameModeType mode, int[] stars, int matchesWon = 0)
    {
        var campaign = OpenMap(game, mode, stars, matchesWon).Save!;
        game.SelectStop(mode, campaign.Items.Concat(campaign.Matches).First(item => item.IsWaiting).LevelId);
    }

    static void ShowDial(GameDriver game, int[] stars)
    {
        OpenMap(game, GameModeType.LOC, stars, matchesWon: 0);
        var map = game.Menu.GetModeByType<TournamentScreens.CupUI>(GameModeType.LOC)!;
        map.Parts.Map.ScrollToCenter(map.finalNode, axis: 0);
    }

    static CupProgress OpenMap(GameDriver game, GameModeType mode, int[] stars, int matchesWon)
    {
        SavedGames.FinishCareer();
        int team = SavedCompetitions.LongestNamedTeam(mode);
        var cup = SavedCompetitions.Cup(mode, team, stars, matchesWon, SavedCompetitions.LongestScore);
        game.OpenMenu();
        game.OpenTile(mode);
        return cup;
    }
}
