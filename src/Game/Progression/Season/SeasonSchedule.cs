namespace Strikora.Progression;

/// <summary>
/// The player's fixtures, one a round. Everybody else's are made anew from the scheduler whenever they are due; only
/// their effect on the table is kept.
/// </summary>
public sealed class SeasonSchedule
{
    SeasonScheduleGame[] games = [];
    bool gamesLoaded, schedulerLoaded;

    public SeasonScheduler? Scheduler { get; private set; }
    public int NumGames => games.Length;
    public IEnumerable<SeasonScheduleGame> AllGames => games;
    public SeasonScheduleGame? GetGameByRound(int round) => games.ElementAtOrDefault(round - 1);
    public bool SeasonEnded => games.Length > 0 && LoadScheduler() && games[^1].WasPlayed;

    /// <summary>The caller saves it.</summary>
    public void CreateNew(int numClubs, IEnumerable<TeamDefinition> clubs, int numMutualMatches, int myClubId)
    {
        var scheduler = Scheduler = new(numClubs, Math.Clamp(numMutualMatches, 1, 2));
        scheduler.SetTeams(clubs);
        games = [.. Enumerable.Range(1, scheduler.NumRounds).Select(round => scheduler.GetGameForRound(myClubId, round)!)];
        gamesLoaded = schedulerLoaded = true;
    }

    /// <summary>
    /// Records the player's result and lets the league play on up to his next match. The goals are given as his own
    /// first, or with <paramref name="keepSides"/> as the home team's. False, and nothing changed, for a match that isn't due.
    /// </summary>
    public bool ContinueProgress(int round, int myTeam, int homeScore, int awayScore, bool keepSides)
    {
        if (GetGameByRound(round) is not { WasPlayed: false } game || game.HomeTeamId != myTeam && game.AwayTeamId != myTeam) return false;
        var table = new SeasonProgress();
        if (!table.LoadProgress() || table.GetTeamById(game.HomeTeamId) == null || table.GetTeamById(game.AwayTeamId) == null) return false;

        if (!keepSides && game.AwayTeamId == myTeam) (homeScore, awayScore) = (awayScore, homeScore);
        game.SetScore(homeScore, awayScore);
        table.ApplyGameResult(game, false);
        var next = GetGameByRound(round + 1);
        bool canGoOn = LoadScheduler();
        if (canGoOn) foreach (var other in Scheduler!.GetAllGamesUntil(game, next, myTeam)) table.AutoPlayGame(other);
        table.Sort();

        table.SaveProgress();
        if (canGoOn && next == null) Finish(table.SeasonWon(myTeam));
        SaveGames();
        return true;
    }

    /// <summary>Tells the menu what to celebrate.</summary>
    static void Finish(bool won)
    {
        Preferences.SetInt("finished", Core.TypeSeason);
        if (won) Preferences.SetInt("reward", Core.TypeSeason);
        Preferences.Save();
    }

    /// <summary>
    /// The table is written before the fixtures. If the game ended between the two, the last result stands only in the
    /// table: it is what the player's row holds beyond his fixtures.
    /// </summary>
    void CatchUpWithTable()
    {
        var table = new SeasonProgress();
        int played = games.Count(g => g.WasPlayed);
        if (games.Length < 2 || played == games.Length || !table.LoadProgress()) return;
        int myTeam = games[1].HomeTeamId == games[0].HomeTeamId || games[1].AwayTeamId == games[0].HomeTeamId ? games[0].HomeTeamId : games[0].AwayTeamId;
        if (table.GetTeamById(myTeam) is not { } row || row.NumMatches != played + 1) return;

        var missing = games[played];
        int scored = row.GoalsForward - games.Sum(g => g.HomeTeamId == myTeam ? g.HomeScore : g.AwayScore);
        int conceded = row.GoalsAgainst - games.Sum(g => g.HomeTeamId == myTeam ? g.AwayScore : g.HomeScore);
        if (scored < 0 || conceded < 0) return;
        if (missing.HomeTeamId == myTeam) missing.SetScore(scored, conceded);
        else missing.SetScore(conceded, scored);
        if (played + 1 == games.Length) Finish(table.SeasonWon(myTeam));
        SaveGames();
    }

    public void SaveGames() => Core.Save(Core.SeasonScheduleSaveFile, games);
    public void SaveScheduler() => Core.Save(Core.SeasonSchedulerSaveFile, Scheduler);
    public void SaveAll()
    {
        SaveGames();
        SaveScheduler();
    }

    public bool LoadAll() => LoadGames() && LoadScheduler();

    public bool LoadGames()
    {
        if (gamesLoaded) return true;
        gamesLoaded = SaveFile.Read(Core.SeasonScheduleSaveFile, out SeasonScheduleGame[]? found);
        if (!gamesLoaded) return false;
        games = found!;
        CatchUpWithTable();
        return true;
    }

    public bool LoadScheduler()
    {
        if (schedulerLoaded) return true;
        schedulerLoaded = SaveFile.Read(Core.SeasonSchedulerSaveFile, out SeasonScheduler? found);
        if (schedulerLoaded) Scheduler = found;
        return schedulerLoaded;
    }
}
