namespace Strikora.Menu;

/// <summary>
/// Adds the achievements that save files of the first version lack, based on the progress in the player's other save files.
/// </summary>
sealed class RetroactiveAchievements(ModesProgress modes, AchievementProgress achievements)
{
    public void CheckAchievements()
    {
        if (modes.Career is { } career)
        {
            CheckBasicsAchievements(career);
        }
        CheckSeasonAchievements();
        CheckTournamentAchievements();
        CheckChallengeAchievements();
        CheckCupAchievements();
        CheckTeamEditorAchievements();
    }

    void Count(int achievement) => achievements.UpdateAchiev(achievement, save: false);

    void CountIf(bool reached, int achievement)
    {
        if (reached)
        {
            Count(achievement);
        }
    }

    void CheckBasicsAchievements(CareerProgress career)
    {
        CountIf(modes.SelectedCareerTeamID > 0, Core.AchievementBasicsPickClubId);
        foreach (var trophy in Database.Trophies.AllTrophies)
        {
            bool won = career.GetProgressById(trophy.CareerId, out var node) && node is { Open: true, Completed: true };
            CountIf(won, trophy.AchievementId);
        }
        for (var skill = BasicsPracticeType.Movement; skill <= BasicsPracticeType.Special; skill++)
        {
            CountIf(
                career.IsSkillComplete(skill),
                Core.AchievementBasicsAllMovementId + (skill - BasicsPracticeType.Movement)
            );
        }
    }

    void CheckSeasonAchievements()
    {
        int team = modes.SelectedSeasonTeamID;
        if (modes.GetSeasonProgress() == null || modes.GetSeasonSchedule() is not { } schedule || team <= 0)
        {
            return;
        }
        const int Wins = Core.AchievementSeasonWinningStreakId;
        const int CleanSheets = Core.AchievementSeasonConsecutiveCleanSheetWinsId;
        Count(Core.AchievementSeasonEnterId);
        if (achievements.GetProgressById(Wins, out _) || achievements.GetProgressById(CleanSheets, out _))
        {
            return;
        }
        foreach (var game in schedule.AllGames.TakeWhile(game => game.WasPlayed))
        {
            bool atHome = game.HomeTeamId == team;
            int own = atHome ? game.HomeScore : game.AwayScore;
            int other = atHome ? game.AwayScore : game.HomeScore;
            CountIf(own > other, Wins);
            CountIf(own > other && other == 0, CleanSheets);
            if (own <= other)
            {
                achievements.ResetStageProgress(Wins);
                achievements.ResetStageProgress(CleanSheets);
            }
        }
    }

    void CheckTournamentAchievements()
    {
        int team = modes.SelectedTournamentTeamID;
        if (modes.GetTournamentProgress() is not { } tournament || team <= 0)
        {
            return;
        }
        if (tournament.PlayerLostMatch(team))
        {
            Preferences.SetInt(Core.TournamentMatchLostKey, 1);
        }
        int goals = achievements.GetProgressById(Core.AchievementTournamentGoalsId, out _)
            ? 0
            : tournament.PlayerGoalsScored(team);
        for (int i = 0; i < goals; i++)
        {
            Count(Core.AchievementTournamentGoalsId);
        }
        CountIf(tournament.PlayerCleanSheet(team), Core.AchievementTournamentCleanSheetId);
    }

    void CheckChallengeAchievements()
    {
        for (int division = 0; division < modes.DailyChallenges?.Save?.Ladder?.CurrentDivision; division++)
        {
            Count(Core.AchievementDailyChallengeSilverId + division);
        }
        foreach (var mode in Enum.GetValues<SpecialMode>())
        {
            CountIf(modes.Career?.IsSpecialModeOpen(mode) == true, SpecialModeAchievements.AchievementIdFor(mode));
        }
    }

    void CheckCupAchievements()
    {
        if (
            modes.GetGameModeProgress<LoCProgress>(GameModeType.LOC) is { PlayerLostMatch: true }
            && modes.SelectedLoCTeamID > 0
        )
        {
            Preferences.SetInt(Core.LoCMatchLostKey, 1);
        }
        CountIf(
            GetCupProgress(GameModeType.Copa) is { IsQualified: true },
            Core.AchievementCopaTournamentQualificationId
        );
        CountIf(
            GetCupProgress(GameModeType.LOC) is { IsQualified: true },
            Core.AchievementChampionsTournamentQualificationId
        );
        CountIf(
            GetCupProgress(GameModeType.Euro) is { IsQualified: true },
            Core.AchievementEuroTournamentQualificationId
        );
    }

    CupProgress? GetCupProgress(GameModeType mode) => modes.GetGameModeProgress<CupProgress>(mode);

    void CheckTeamEditorAchievements()
    {
        var edits = TeamCustomizationProgress.Instance;
        var teams = edits.GetAllEditedPlayers.Select(player => player.TeamId).Distinct().ToList();
        if (teams.Count == 0 || GameData.GetString(EditedTeams.Key, out _))
        {
            return;
        }
        Count(Core.AchievementTeamManagementAnyTeamId);
        foreach (int id in teams)
        {
            EditedTeams.Add(id);
            if (Database.Teams.GetTeamById(id) is { } team)
            {
                Count(EditedTeams.AchievementIdFor(team));
            }
        }
        CountIf(teams.Exists(EditedTeams.AreAllPlayersEdited), Core.AchievementTeamManagementFullTeamId);
    }
}
