namespace Strikora.Match;

// What a finished match leaves behind: in the mode it was played for, in achievements and quests, and on the pitch.
partial class Game
{
    const int NoForcedWinner = 0;
    const int PlayerWins = 1;
    const int OpponentWins = 2;

    /// <summary>The result from the player's side. After a shoot-out the winner is credited one goal more than at the end of play.</summary>
    readonly record struct Result(int Mine, int Theirs, int CreditedMine, int CreditedTheirs, bool Shootout)
    {
        public bool Won => Mine > Theirs;
        public bool CreditedWon => CreditedMine > CreditedTheirs;
    }

    Result PlayerResult()
    {
        int home = uiGameScore.HomeScore;
        int away = uiGameScore.AwayScore;
        bool isHome = Info.HomeTeamIsPc;
        var (mine, theirs) = isHome ? (home, away) : (away, home);
        if (!_isPenaltyShootout || originalMatchResult?.FirstGame is not { } before)
        {
            return new(mine, theirs, mine, theirs, _isPenaltyShootout);
        }
        var (mineBefore, theirsBefore) = isHome
            ? (before.HomeGoals, before.AwayGoals)
            : (before.AwayGoals, before.HomeGoals);
        return new(mine, theirs, mineBefore + (mine > theirs ? 1 : 0), theirsBefore + (theirs > mine ? 1 : 0), true);
    }

    /// <summary>Saves the result. Returns the camera mode of a trophy celebration, or null.</summary>
    int? WriteResult()
    {
        // A match counts as a whole or, when the game ends here, not at all: then it is played again.
        using var together = SafeFile.Together();
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
        }
        var result = PlayerResult();
        bool scripted = _currentPratciseMatch != null;
        var (won, trophy) = Info.GameType switch
        {
            GameType.LoC when scripted => WriteCup<LoCProgress>(result, Core.SelectedLoCTeamIDKey),
            GameType.Copa when scripted => WriteCup<CopaProgress>(result, Core.SelectedCopaTeamIDKey),
            GameType.Euro when scripted => WriteCup<EuroProgress>(result, Core.SelectedEuroTeamIDKey),
            GameType.DailyChallenge when scripted => (WriteChallenge(result), false),
            GameType.Pratcise when scripted => (WriteCareer(result), false),
            GameType.Tournament => WriteTournament(result),
            GameType.Season => WriteSeason(result),
            GameType.QuickMatch => (WriteQuickMatch(result), false),
            _ => (false, false),
        };
        UpdateAchiev(GetAchievWrapper(Core.AchievementGeneralMatchPlayId));
        if (result.Won)
        {
            UpdateAchiev(GetAchievWrapper(Core.AchievementGeneralMatchWinId));
        }
        int? camera = trophy && CelebrateTrophy() ? Core.CameraModeTrophyCelebration : null;
        if (camera == null)
        {
            CelebrateResult();
        }

        // Only cups and the tournament credit a shoot-out's winner with one goal; elsewhere its own score stands.
        bool isCredited = Info.GameType is GameType.LoC or GameType.Copa or GameType.Euro or GameType.Tournament;
        var (scored, conceded) = isCredited
            ? (result.CreditedMine, result.CreditedTheirs)
            : (result.Mine, result.Theirs);
        if (scored > 0 && _dailyQuestsProgress?.GetNodePoolIndex(Info.GameType) is { } pool and not -1)
        {
            UpdateQuest(Core.QuestSingleMatchGoals, scored, pool, 0);
        }
        if (won && conceded == 0)
        {
            UpdateQuest(Core.QuestCleanSheetMatches, 0, 0, 0);
        }
        if (won)
        {
            _audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
        }
        _achievProgress?.SaveProgress();
        _dailyQuestsProgress?.SaveProgress();
        Preferences.Save();
        return camera;
    }

    // ---- cups

    static bool HasTeam(string key, out int team) => GameData.GetInt(key, out team) && team >= 1;

    (bool Won, bool Trophy) WriteCup<T>(Result result, string teamKey)
        where T : CupProgress, new()
    {
        var progress = new T();
        int chosen = HasTeam(teamKey, out int team) ? team : 0;
        if (
            !progress.LoadProgress(false)
            || progress.RecordMatch(
                Info.PratciseId,
                result.CreditedMine,
                result.CreditedTheirs,
                result.Shootout ? result.Won : null,
                chosen
            )
                is not { } written
        )
        {
            return default;
        }
        if (progress is EuroProgress && written.IsFirst)
        {
            CountEuroMatch(result);
        }
        return (written.Won, written.WinsCup);
    }

    void CountEuroMatch(Result result)
    {
        var streak = GetAchievWrapper(Core.AchievementEuroConsecutiveWinsId);
        if (result.CreditedWon)
        {
            if (result.CreditedTheirs == 0)
            {
                UpdateAchiev(GetAchievWrapper(Core.AchievementEuroCleanSheetMatchesId));
            }
            if (result.Shootout)
            {
                UpdateAchiev(GetAchievWrapper(Core.AchievementEuroPenaltyWinId));
            }
            if (Info.MatchLength != 1)
            {
                UpdateAchiev(GetAchievWrapper(Core.AchievementEuroGameLenghtWinId));
            }
            UpdateAchiev(streak);
        }
        else
        {
            ResetAchiev(streak);
        }
        if (result.CreditedMine >= 5)
        {
            UpdateAchiev(GetAchievWrapper(Core.AchievementEuroFiveGoalsId));
        }
    }

    // ---- levels

    static bool WriteChallenge(Result result)
    {
        if (!result.Won || Database.DailyChallenges.GetSpecialModeById(Info.PratciseId) == null)
        {
            return result.Won;
        }
        var progress = new DailyChallengeProgress();
        if (progress.LoadProgress(false) && progress.Save?.Cycle?.SpecialMode is { Open: true, Completed: false } item)
        {
            item.Completed = true;
            progress.SaveProgress();
        }
        return true;
    }

    bool WriteCareer(Result result)
    {
        if (!result.Won || _currentCareer is not CareerDefinition level)
        {
            return result.Won;
        }
        var progress = new CareerProgress();
        if (!progress.LoadProgress(false) || !progress.Win(Info.PratciseId))
        {
            return true;
        }
        if (level.Type == CareerNodeType.Pratcise && _leveling.Alive() is { } leveling)
        {
            _xpBefore = leveling.CurrentXp;
            leveling.AddXp();
            _xpAfter = leveling.CurrentXp;
        }
        if (progress.IsSkillComplete(BasicsPracticeType.Kick))
        {
            UpdateAchiev(GetAchievWrapper(Core.AchievementBasicsAllKickId));
        }
        Info.CareerAnim = true;
        Info.NextNodeId = level.NextNodeId;
        return true;
    }

    // ---- competitions

    (bool Won, bool Trophy) WriteTournament(Result result)
    {
        if (!LoadTournament(out int team))
        {
            return default;
        }
        var progress = _tournamentProgress!;
        int forced =
            !result.Shootout ? NoForcedWinner
            : result.Won ? PlayerWins
            : OpponentWins;
        progress.ContinueProgress(Info.Round, team, result.CreditedMine, result.CreditedTheirs, false, forced);
        bool trophy = false;
        if (!result.Won)
        {
            Preferences.SetInt("tournamentMatchLost", 1);
        }
        else
        {
            // Winning a leg is not enough: the whole tournament must be his.
            if (progress.IsWonBy(team))
            {
                UpdateAchiev(GetAchievWrapper(Core.AchievementTournamentWinFinalsId));
                trophy = true;
            }
            UpdateAchiev(
                GetAchievWrapper(
                    Info.HomeTeamIsPc ? Core.AchievementTournamentWinHomeId : Core.AchievementTournamentWinAwayId
                )
            );
            if (result.CreditedTheirs == 0)
            {
                UpdateAchiev(GetAchievWrapper(Core.AchievementTournamentCleanSheetId));
            }
        }
        SavePlayerStats(progress, Info.HomeTeamId, Info.AwayTeamId);
        return (result.Won, trophy);
    }

    (bool Won, bool Trophy) WriteSeason(Result result)
    {
        var schedule = new SeasonSchedule();
        if (!schedule.LoadGames() || !HasTeam(Core.SelectedSeasonTeamIDKey, out int team))
        {
            return default;
        }
        SeasonProgress? season = null;
        if (schedule.ContinueProgress(Info.Round, team, result.Mine, result.Theirs, false))
        {
            season = new();
            if (season.LoadProgress())
            {
                SavePlayerStats(season, Info.HomeTeamId, Info.AwayTeamId);
            }
        }
        var cleanSheets = GetAchievWrapper(Core.AchievementSeasonConsecutiveCleanSheetWinsId);
        var streak = GetAchievWrapper(Core.AchievementSeasonWinningStreakId);
        if (result.Won)
        {
            if (result.Theirs == 0)
            {
                UpdateAchiev(cleanSheets);
            }
            UpdateAchiev(streak);
        }
        else
        {
            ResetAchiev(cleanSheets);
            ResetAchiev(streak);
        }
        // The title counts, not the last match.
        season ??= new();
        if (!schedule.SeasonEnded || !season.LoadProgress() || !season.SeasonWon(team))
        {
            return (result.Won, false);
        }
        UpdateAchiev(GetAchievWrapper(Core.AchievementSeasonWinId));
        return (result.Won, true);
    }

    bool WriteQuickMatch(Result result)
    {
        if (!result.Won)
        {
            return false;
        }
        var weather = Weather.StadionWeather;
        int[] achievements =
        [
            Info.StadiumID switch
            {
                1 => Core.AchievementQuickMatchWinRioId,
                2 => Core.AchievementQuickMatchWinLondonId,
                _ => 0,
            },
            weather switch
            {
                WeatherType.Snow => Core.AchievementQuickMatchWinSnowyWeatherId,
                WeatherType.Rain => Core.AchievementQuickMatchWinRainyWeatherId,
                WeatherType.Sunny => Core.AchievementQuickMatchWinSunnyWeatherId,
                _ => 0,
            },
            Info.SpecialMode switch
            {
                SpecialMode.FastPlayers => Core.AchievementQuickMatchWinUltraRushId,
                SpecialMode.NoGoalies => Core.AchievementQuickMatchWinZeroDefenseId,
                SpecialMode.RandomPower => Core.AchievementQuickMatchWinCrazyPowerId,
                SpecialMode.MaxPower => Core.AchievementQuickMatchWinThunderKicksId,
                SpecialMode.BouncyBall => Core.AchievementQuickMatchWinBouncyBallId,
                _ => Core.AchievementQuickMatchWinClassicId,
            },
        ];
        foreach (int id in achievements)
        {
            UpdateAchiev(GetAchievWrapper(id));
        }
        UpdateQuest(Core.QuestQuickMatchGame, (int)weather, Info.StadiumID, 0);
        return true;
    }

    public void SavePlayerStats(ContentProgress progress, int homeTeamId, int awayTeamId)
    {
        if (!progress.LoadStats())
        {
            return;
        }
        bool changed = false;
        foreach (int id in new[] { homeTeamId, awayTeamId })
        {
            if (!_hraciVZapase.TryGetValue(id, out var players) || progress.GetStatsForTeam(id) is not { } stats)
            {
                continue;
            }
            stats.AddMatchPlayedFor(players);
            _matchStats.ApplyTo(stats);
            changed = true;
        }
        if (changed)
        {
            progress.SaveStats();
        }
    }

    // ---- on the pitch

    bool CelebrateTrophy()
    {
        if (Database.Trophies.GetTrophyByType(Info.GameType) is not { MatchModel: { } model })
        {
            return false;
        }
        var (mine, captain) = Info.HomeTeamIsPc ? (HomeTeam, teamACaptain) : (AwayTeam, teamBCaptain);
        if (mine.TrophyCelebration(captain) is { } lifter)
        {
            var losers = OtherTeam(mine);
            losers.SeciHet();
            losers.Cry(true);
            lifter.SetAngle(180); // towards the camera
            lifter.Controller.GiveTrophy(TrophyModel.Create(model).Transform);
        }
        _waitingForTapFinal = true;
        tapToContinueUi.Shown = true;
        PlayConfetti();
        return true;
    }

    void CelebrateResult()
    {
        if (IsDraw)
        {
            return;
        }
        var (winners, losers) =
            uiGameScore.HomeScore > uiGameScore.AwayScore ? (HomeTeam, AwayTeam) : (AwayTeam, HomeTeam);
        winners.Celebrate(true);
        losers.Cry(true);
    }

    public void PlayConfetti()
    {
        foreach (var system in finalKonfetti)
        {
            system.Loops = true;
            system.Play();
        }
    }

    public void StopConfetti()
    {
        foreach (var system in finalKonfetti)
        {
            system.Stop();
        }
    }
}
