using Engine.Interface;

namespace Strikora.Menu;

// Editing the players and the captain of the chosen team. Each change is saved at once and counts towards achievements.
partial class TeamCustomization
{
    int _currentCaptainId;
    int _defaultCaptainId;
    int lastEditedTeamId;
    bool isFullTeamAchievementCounted;

    static TeamCustomizationProgress SavedEdits => TeamCustomizationProgress.Instance;

    int CurrentCaptainRow => Array.FindIndex(customizationRoster, row => row.PlayerId == _currentCaptainId);
    bool IsCurrentTeamEdited =>
        _currentCaptainId != _defaultCaptainId || customizationRoster.Any(row => !row.IsDefault);

    void SetTeamCustomization()
    {
        var players = Database.Players.GetPlayersByTeamId(_teamId, reverse: false).ToList();
        foreach (var (index, row) in customizationRoster.Index())
        {
            row.Setup(players.ElementAtOrDefault(index));
        }
        _defaultCaptainId = Database.Players.GetDefaultTeamCaptain(_teamId)?.PlayerId ?? 0;
        _currentCaptainId = Database.Players.GetTeamCaptainId(_teamId);
        isFullTeamAchievementCounted = false;
        restoreButton.Enabled = IsCurrentTeamEdited;
        if (playerModel.IsOnLockedKit)
        {
            playerModel.WearKit(KitType.Home, 0);
        }
        SetCanvases(selection: false);
        ShowCaptain();
        teamCustomizationCanvas.MainButton = customizationRoster[Math.Max(0, CurrentCaptainRow)].surnameField;
        Stage.Main.Focus.Set(teamCustomizationCanvas.MainButton);
    }

    /// <summary>Accepts the text that the player is still typing.</summary>
    void FinishTyping()
    {
        foreach (var field in customizationRoster.SelectMany(row => row.TextFields))
        {
            field.EndEdit();
        }
    }

    void SaveCustomizedPlayer(TeamCustomizationCustomPlayer player, int numberBefore)
    {
        using var together = SafeFile.BeginTransaction();
        if (player.JerseyNumber != numberBefore)
        {
            ResolveDuplicateNumber(player, numberBefore);
        }
        StoreEdit(player);
        if (!player.IsDefault)
        {
            Menu.AchievementTracker.UpdateDailyQuest(Core.QuestEditPlayers, player.TeamId, 0);
            CountEditAchievements();
        }
        UpdatePlayerName(player);
        Save();
    }

    static void StoreEdit(TeamCustomizationCustomPlayer player)
    {
        if (player.IsDefault)
        {
            SavedEdits.RestorePlayer(player);
        }
        else
        {
            SavedEdits.SetPlayer(player.PlayerId, player);
        }
    }

    /// <summary>
    /// Gives a team-mate with the same number the edited player's old number or, if that is taken, the lowest free one.
    /// </summary>
    void ResolveDuplicateNumber(TeamCustomizationCustomPlayer editedRow, int numberBefore)
    {
        const int Highest = 99;
        foreach (var row in customizationRoster)
        {
            if (row != editedRow && row.PlayerDef != null && row.JerseyNumber == editedRow.JerseyNumber)
            {
                var numbers = Enumerable.Range(1, Highest).Prepend(numberBefore);
                row.Renumber(numbers.First(number => customizationRoster.All(other => other.JerseyNumber != number)));
                StoreEdit(row);
            }
        }
    }

    void SaveCustomizedCaptain(int pos)
    {
        var row = customizationRoster[pos];
        if (row.PlayerDef != null && row.PlayerId != _currentCaptainId)
        {
            using var together = SafeFile.BeginTransaction();
            _currentCaptainId = row.PlayerId;
            SavedEdits.SetTeam(_teamId, _currentCaptainId);
            CountEditAchievements();
            Save();
            AudioManager.PlayClick();
        }
        ShowCaptain();
    }

    void RestoreAll()
    {
        _currentCaptainId = _defaultCaptainId;
        foreach (var row in customizationRoster)
        {
            row.RestoreDefault();
            SavedEdits.RestorePlayer(row);
        }
        Save();
        ShowCaptain();
    }

    void Save()
    {
        restoreButton.Enabled = IsCurrentTeamEdited;
        if (!IsCurrentTeamEdited)
        {
            SavedEdits.RemoveTeam(_teamId);
        }
        SavedEdits.SaveProgress();
    }

    void CountEditAchievements()
    {
        if (_teamId != lastEditedTeamId)
        {
            lastEditedTeamId = _teamId;
            Menu.AchievementTracker.AchievementUpdate(Core.AchievementTeamManagementAnyTeamId, save: true);
            if (EditedTeams.Add(_teamId) && Database.Teams.GetTeamById(_teamId) is { } edited)
            {
                Menu.AchievementTracker.AchievementUpdate(EditedTeams.AchievementIdFor(edited), save: true);
            }
        }
        if (
            !isFullTeamAchievementCounted
            && _currentCaptainId != _defaultCaptainId
            && EditedTeams.AreAllPlayersEdited(_teamId)
        )
        {
            isFullTeamAchievementCounted = true;
            Menu.AchievementTracker.AchievementUpdate(Core.AchievementTeamManagementFullTeamId, save: true);
        }
    }

    /// <param name="pos">Index of the row over which the armband is held; -1 for none.</param>
    void CaptainSetState(int pos)
    {
        for (int i = 0; i < customizationRoster.Length; i++)
        {
            customizationRoster[i]
                .InputFieldsState(isLit: i == pos, isCaptain: customizationRoster[i].PlayerId == _currentCaptainId);
        }
    }

    void ShowCaptain()
    {
        CaptainSetState(-1);
        customizationCaptain.SetCurrentCaptain(CurrentCaptainRow);
        UpdatePlayerModel(customizationRoster[Math.Max(0, CurrentCaptainRow)]);
    }

    void UpdatePlayerModel(TeamCustomizationCustomPlayer row)
    {
        UpdatePlayerMesh(row.PlayerDef, isGoalkeeper: row == customizationRoster[0]);
        UpdatePlayerName(row);
    }

    void UpdatePlayerMesh(TeamPlayerDefinition? pDef, bool isGoalkeeper) =>
        playerModel.ChangeMesh(pDef, isGoalkeeper, isCaptain: pDef?.PlayerId == _currentCaptainId);

    void UpdatePlayerName(TeamCustomizationCustomPlayer row)
    {
        Menu.PlayerNameRender.SetTargetTexture(playerModel.NameTexture, home: true);
        Menu.PlayerNameRender.UpdatePlayerName(row.Surname.ToUpperInvariant(), $"{row.JerseyNumber}", home: true);
    }
}
