namespace Strikora.Progression;

/// <summary>The teams that have counted towards the achievements for editing teams. Each team counts only once.</summary>
static class EditedTeams
{
    /// <summary>Key of the text that contains the team ids, each followed by a comma.</summary>
    public const string Key = "teamsEdited";

    /// <summary>Adds a team. Returns false if it was edited before.</summary>
    public static bool Add(int teamId)
    {
        string known = GameData.GetString(Key, out string text) ? text : "";
        string id = teamId.ToString(CultureInfo.InvariantCulture);
        if (known.Split(',').Contains(id))
        {
            return false;
        }
        GameData.SetString(Key, $"{known}{id},");
        GameData.ApplyChanges();
        return true;
    }

    public static int AchievementIdFor(TeamDefinition team) =>
        team.Type == TeamType.Nation ? Core.AchievementTeamManagementNationsId : Core.AchievementTeamManagementClubsId;

    public static bool AreAllPlayersEdited(int teamId) =>
        Database
            .Players.GetPlayersByTeamId(teamId, reverse: false)
            .All(player => TeamCustomizationProgress.Instance.GetPlayerById(player.PlayerId, out _));
}
