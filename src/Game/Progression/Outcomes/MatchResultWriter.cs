namespace Strikora.Progression;

/// <summary>
/// Saves the result of a match: the progress of its mode, the players' statistics, experience, achievements and daily
/// quests.
/// </summary>
public sealed class MatchResultWriter
{
    const int NoShootout = 0;
    const int PlayerWonShootout = 1;
    const int OpponentWonShootout = 2;

    /// <summary>The level that is played as a match, or null if the match is no level.</summary>
    public required BaseCareerDefinition? Level { get; init; }
    public required AchievementProgress Achievements { get; init; }
    public required DailyQuestsProgress Quests { get; init; }
    public required MatchStats Stats { get; init; }
    public required WeatherType Weather { get; init; }

    static GameInfo Info => GameInfo.Instance;

    /// <summary>
    /// Saves the result. Returns whether the player has won, and whether this win brings the competition's trophy.
    /// </summary>
    public (bool Won, bool Trophy) Write(MatchResult result)
    {
        // All files are saved together. If the game is closed before that, nothing is saved, and the match has to be played
        // again.
        using var together = SafeFile.BeginTransaction();
        var (won, trophy) = Info.GameType switch
        {
            GameType.LoC when Level != null => WriteCup<LoCProgress>(result, Core.SelectedLoCTeamIDKey),
            GameType.Copa when Level != null => WriteCup<CopaProgress>(result, Core.SelectedCopaTeamIDKey),
            GameType.Euro when Level != null => WriteCup<EuroProgress>(result, Core.SelectedEuroTeamIDKey),
            GameType.DailyChallenge when Level != null => (WriteChallenge(result), false),
            GameType.Pratcise when Level != null => (WriteCareer(result), false),
            GameType.Tournament => WriteTournament(result),
            GameType.Season => WriteSeason(result),
            GameType.QuickMatch => (WriteQuickMatch(result), false),
            _ => (false, false),
        };
        Count(Core.AchievementGeneralMatchPlayId);
        if (result.Won)
        {
            Count(Core.AchievementGeneralMatchWinId);
        }
        if (result.WasShootout && Info.GameType != GameType.Pratcise)
        {
            Count(result.Won ? Core.AchievementGeneralPenaltyWinId : Core.AchievementGeneralPenaltyLossId);
        }

        // After a shoot-out, cups and the tournament count the goals of the match and one more for the winner. Other
        // modes count the score of the shoot-out.
        bool isCredited = Info.GameType is GameType.LoC or GameType.Copa or GameType.Euro or GameType.Tournament;
        var (scored, conceded) = isCredited
            ? (result.MyMatchGoals, result.TheirMatchGoals)
            : (result.MyScore, result.TheirScore);
        if (scored > 0 && Quests.GetNodePoolIndex(Info.GameType) is var mode and not -1)
        {
            Quests.UpdateQuestProgress(Core.QuestSingleMatchGoals, scored, mode);
        }
        if (won && conceded == 0)
        {
            Quests.UpdateQuestProgress(Core.QuestCleanSheetMatches);
        }
        Achievements.SaveProgress();
        Quests.SaveProgress();
        Preferences.Save();
        return (won, trophy);
    }

    void Count(int achievement) => Achievements.UpdateAchiev(achievement, save: false);

    static bool HasTeam(string key, out int team) => GameData.GetInt(key, out team) && team >= 1;

    // ---- cups

    (bool Won, bool Trophy) WriteCup<T>(MatchResult result, string teamKey)
        where T : CupProgress, new()
    {
        var progress = new T();
        int chosen = HasTeam(teamKey, out int team) ? team : 0;
        if (
            !progress.LoadProgress(false)
            || progress.RecordMatch(
                Info.PratciseId,
                result.MyMatchGoals,
                result.TheirMatchGoals,
                result.WasShootout ? result.Won : null,
                chosen
            )
                is not { } written
        )
        {
            return default;
        }
        if (progress is EuroProgress && written.WasNeededToAdvance)
        {
            UpdateEuroAchievements(result);
        }
        return (written.Won, written.WinsCup);
    }

    void UpdateEuroAchievements(MatchResult result)
    {
        if (result.HasMoreMatchGoals)
        {
            if (result.TheirMatchGoals == 0)
            {
                Count(Core.AchievementEuroCleanSheetMatchesId);
            }
            if (result.WasShootout)
            {
                Count(Core.AchievementEuroPenaltyWinId);
            }
            if (Info.MatchLength != 1)
            {
                Count(Core.AchievementEuroGameLenghtWinId);
            }
            Count(Core.AchievementEuroConsecutiveWinsId);
        }
        else
        {
            Achievements.ResetStageProgress(Core.AchievementEuroConsecutiveWinsId);
        }
        if (result.MyMatchGoals >= 5)
        {
            Count(Core.AchievementEuroFiveGoalsId);
        }
    }

    // ---- levels

    static bool WriteChallenge(MatchResult result)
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

    bool WriteCareer(MatchResult result)
    {
        var progress = new CareerProgress();
        if (result.Won && Level is CareerDefinition level && progress.LoadProgress(false))
        {
            progress.RecordLevelWon(level, Achievements);
        }
        return result.Won;
    }

    // ---- competitions

    (bool Won, bool Trophy) WriteTournament(MatchResult result)
    {
        var progress = new TournamentProgress();
        if (!HasTeam(Core.SelectedTournamentTeamIDKey, out int team) || !progress.LoadProgress())
        {
            return default;
        }
        int forced =
            !result.WasShootout ? NoShootout
            : result.Won ? PlayerWonShootout
            : OpponentWonShootout;
        progress.ContinueProgress(Info.Round, team, result.MyMatchGoals, result.TheirMatchGoals, false, forced);
        bool trophy = false;
        if (!result.Won)
        {
            Preferences.SetInt(Core.TournamentMatchLostKey, 1);
        }
        else
        {
            // Winning a leg isn't enough: the team must have won the whole tournament.
            if (progress.IsWonBy(team))
            {
                Count(Core.AchievementTournamentWinFinalsId);
                trophy = true;
            }
            Count(Info.HomeTeamIsPc ? Core.AchievementTournamentWinHomeId : Core.AchievementTournamentWinAwayId);
            if (result.TheirMatchGoals == 0)
            {
                Count(Core.AchievementTournamentCleanSheetId);
            }
        }
        SavePlayerStats(progress);
        return (result.Won, trophy);
    }

    (bool Won, bool Trophy) WriteSeason(MatchResult result)
    {
        var schedule = new SeasonSchedule();
        if (!schedule.LoadGames() || !HasTeam(Core.SelectedSeasonTeamIDKey, out int team))
        {
            return default;
        }
        var season = new SeasonProgress();
        if (
            schedule.ContinueProgress(Info.Round, team, result.MyScore, result.TheirScore, false)
            && season.LoadProgress()
        )
        {
            SavePlayerStats(season);
        }
        if (result.Won)
        {
            if (result.TheirScore == 0)
            {
                Count(Core.AchievementSeasonConsecutiveCleanSheetWinsId);
            }
            Count(Core.AchievementSeasonWinningStreakId);
        }
        else
        {
            Achievements.ResetStageProgress(Core.AchievementSeasonConsecutiveCleanSheetWinsId);
            Achievements.ResetStageProgress(Core.AchievementSeasonWinningStreakId);
        }
        // The final table decides who wins the season, not the last match.
        if (!schedule.SeasonEnded || !season.LoadProgress() || !season.SeasonWon(team))
        {
            return (result.Won, false);
        }
        Count(Core.AchievementSeasonWinId);
        return (result.Won, true);
    }

    bool WriteQuickMatch(MatchResult result)
    {
        if (!result.Won)
        {
            return false;
        }
        int[] achievements =
        [
            Info.StadiumID switch
            {
                1 => Core.AchievementQuickMatchWinRioId,
                2 => Core.AchievementQuickMatchWinLondonId,
                _ => 0,
            },
            Weather switch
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
            Count(id);
        }
        Quests.UpdateQuestProgress(Core.QuestQuickMatchGame, (int)Weather, Info.StadiumID);
        return true;
    }

    /// <summary>Adds the players' statistics of the match to those of the competition.</summary>
    void SavePlayerStats(ContentProgress progress)
    {
        if (!progress.LoadStats())
        {
            return;
        }
        bool changed = false;
        foreach (int team in new[] { Info.HomeTeamId, Info.AwayTeamId })
        {
            if (progress.GetStatsForTeam(team) is { } stats && Stats.PlayersOf(team) is { } players)
            {
                stats.AddMatchPlayedFor(players);
                Stats.ApplyTo(stats);
                changed = true;
            }
        }
        if (changed)
        {
            progress.SaveStats();
        }
    }
}
