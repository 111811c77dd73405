using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Writes saves of a season, a tournament or a cup that is in progress. To be called before the menu opens.
/// </summary>
public static class SavedCompetitions
{
    /// <summary>Score with the widest text, to check that results fit on the screen.</summary>
    public static readonly (int Mine, int Theirs) WidestScore = (12, 10);
    static readonly (int Mine, int Theirs) DefaultScore = (2, 1);

    /// <summary>Id of the team with the longest name in this mode, to check that long names fit.</summary>
    public static int FindTeamWithLongestName(GameModeType mode)
    {
        var choice = SelectTeamContext.ForMode(mode);
        return Database.Teams.GetTeamsByType(choice.TeamType, choice.Group).MaxBy(team => team.Name.Length)!.ID;
    }

    /// <summary>
    /// Writes a season in which the club has won two of every three matches, with goals and assists for its players.
    /// </summary>
    public static void WriteSeason(int club, int matchesPlayed)
    {
        var (table, schedule) = NewSeason.Begin(club);
        for (int round = 1; round <= matchesPlayed; round++)
        {
            schedule.ContinueProgress(round, club, round % 3, 0, keepSides: false);
        }
        AddPlayerStatistics(table, club, matchesPlayed);
        SaveChosenTeam(Core.SelectedSeasonTeamIDKey, club);
    }

    /// <summary>
    /// Writes a tournament in which the nation has won this number of matches. After that, the nation is either knocked out
    /// or has its next match to play.
    /// </summary>
    public static void WriteTournament(
        int nation,
        int legsWon,
        bool knockedOut = false,
        (int Mine, int Theirs)? score = null
    )
    {
        var (mine, theirs) = score ?? DefaultScore;
        var tournament = TournamentProgress.Begin(nation);
        for (int leg = 0; leg < legsWon; leg++)
        {
            Play(mine, theirs);
        }
        while (knockedOut && !tournament.PlayoffEnded)
        {
            Play(myScore: 0, theirScore: 3);
        }
        AddPlayerStatistics(tournament, nation, legsWon);
        SaveChosenTeam(Core.SelectedTournamentTeamIDKey, nation);

        void Play(int myScore, int theirScore)
        {
            int stage = tournament.GetStage(nation, cannotBePlayed: true);
            tournament.ContinueProgress(stage, nation, myScore, theirScore, keepSides: false, forcedWinner: 0);
        }
    }

    /// <param name="stars">Stars with which the cup's first levels were won, one number for each level.</param>
    public static CupProgress WriteCup(
        GameModeType mode,
        int team,
        int[] stars,
        int matchesWon = 0,
        (int Mine, int Theirs)? score = null
    )
    {
        CupProgress cup = mode switch
        {
            GameModeType.Copa => new CopaProgress(),
            GameModeType.Euro => new EuroProgress(),
            _ => new LoCProgress(),
        };
        cup.Create();
        CupProgressNode[] items = [.. cup.Save!.Items];
        items[0].Completed = true;
        items[0].Seen = true;
        items[1].Open = true;
        (cup as NationsCupProgress)?.CreateGroupStage(team, isReset: false);
        foreach (var (item, won) in items.Skip(1).SkipLast(1).Zip(stars))
        {
            WriteLevelWin(cup, team, item.LevelId, won);
        }
        cup.Save.FirstMatch!.Seen = cup.IsQualified;
        var (mine, theirs) = score ?? DefaultScore;
        foreach (var match in cup.Save.Matches.Take(matchesWon))
        {
            cup.RecordMatch(match.LevelId, mine, theirs, wonShootout: null, team);
        }
        cup.SaveProgress();
        GameInfo.Instance.ResetGame();
        SaveChosenTeam(
            cup switch
            {
                CopaProgress => Core.SelectedCopaTeamIDKey,
                EuroProgress => Core.SelectedEuroTeamIDKey,
                _ => Core.SelectedLoCTeamIDKey,
            },
            team
        );
        return cup;
    }

    /// <summary>
    /// Saves that a level was won with this number of stars, and what the map has to show because of that.
    /// </summary>
    public static void WriteLevelWin(CupProgress cup, int team, int levelId, int stars)
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        CupDefinition? level;
        switch (cup)
        {
            case CopaProgress:
                info.SetCopaGame(levelId);
                level = Database.Copa.GetLevelDataById(levelId);
                break;
            case EuroProgress:
                info.SetEuroGame(levelId);
                level = Database.Euro.GetLevelDataById(levelId);
                break;
            default:
                info.SetLoCGame(levelId);
                level = Database.LoC.GetLevelDataById(levelId);
                break;
        }
        int before = 0;
        cup.CompleteProgress(
            level!,
            team,
            win: true,
            BaseChallengeDefinition.GetRankScore(level!, stars - 1),
            ref before
        );
    }

    static void AddPlayerStatistics(ContentProgress progress, int team, int matches)
    {
        foreach (var (index, player) in Database.Players.GetPlayersByTeamId(team, false).Index())
        {
            var stats = progress.GetStatsForTeam(team)!.GetStatsForPlayer(player.PlayerId)!;
            for (int match = 0; match < matches; match++)
            {
                int goals = index - match > 6 ? 1 : 0;
                int assists = (index + match) % 7 == 6 ? 1 : 0;
                stats.AddMatchStats(goals, assists, addMatchesPlayed: true);
            }
        }
        progress.SaveStats();
    }

    /// <summary>
    /// Stores which team the player has chosen, and removes the last result, which the menu would celebrate first.
    /// </summary>
    static void SaveChosenTeam(string key, int team)
    {
        GameData.SetInt(key, team);
        GameData.ApplyChanges();
        Preferences.Delete(Core.RewardKey);
        Preferences.Delete(Core.ResultCodeKey);
        Preferences.Save();
    }
}
