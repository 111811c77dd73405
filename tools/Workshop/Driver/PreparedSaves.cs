namespace Strikora.Workshop;

/// <summary>
/// Writes prepared saves to look at the game: a new player, one with the career's basics won, or one with everything won.
/// </summary>
public static class PreparedSaves
{
    const int ChampionSaveCoins = 20_000;
    const int TopDivision = 4;

    static readonly Dictionary<string, Action> writersByName = new()
    {
        ["fresh"] = () => { },
        ["basics"] = WinCareerBasics,
        ["champion"] = WinEverything,
    };

    public static IEnumerable<string> Names => writersByName.Keys;

    /// <summary>Writes the saves of this name into the data folder, which should be empty.</summary>
    public static void Write(string name)
    {
        writersByName[name]();
        Preferences.Save();
        GameData.ApplyChanges();
        SafeFile.Flush();
        World.Clear();
        Caches.Reset();
    }

    static void WinCareerBasics()
    {
        SavedGames.WriteFinishedCareer();
        int experience = Database.Career.AllLevels.Count(level => level.Type == CareerNodeType.Pratcise);
        GameData.SetInt(Core.LevelUpXPCurrent, experience);
        GameData.SetInt(Core.LevelUpXPClaimed, experience);
    }

    static void WinEverything()
    {
        WinCareerBasics();
        WinCup(new CopaProgress(), Database.Copa.AllLevels, TeamTypeFlag.Copa, Core.SelectedCopaTeamIDKey);
        WinCup(new LoCProgress(), Database.LoC.AllLevels, TeamTypeFlag.LoC, Core.SelectedLoCTeamIDKey);
        WinCup(new EuroProgress(), Database.Euro.AllLevels, TeamTypeFlag.Euro, Core.SelectedEuroTeamIDKey);
        Preferences.SetInt(Core.ResultCodeKey, 0);

        var career = new CareerProgress();
        career.LoadProgress(force: true);
        for (int division = 0; division <= TopDivision; division++)
        {
            career.ClaimDivisionTrophy(
                Database.Trophies.GetTrophyByChallengeDivision(division)!,
                Database.DailyChallenges.SpecialModeByDivision(division)
            );
        }
        foreach (var trophy in Database.Trophies.AllTrophies)
        {
            career.SetProgress(trophy.CareerId, new() { Open = true, Completed = true });
            career.GetProgressById(trophy.CareerId, out var node);
            node!.Seen = true;
        }
        career.SaveProgress();
        Currency.Instance.UpdateByValue(ChampionSaveCoins);
    }

    static void WinCup(CupProgress cup, IEnumerable<CupDefinition> levels, TeamTypeFlag group, string teamKey)
    {
        int team = Database.Teams.AllTeams.First(team => team.HasType(group)).ID;
        GameData.SetInt(teamKey, team);
        cup.Create();
        var choiceOfTeam = cup.Save!.Items.First();
        choiceOfTeam.Completed = true;
        foreach (int _ in cup.ContinueProgress(choiceOfTeam.LevelId)) { }
        (cup as NationsCupProgress)?.CreateGroupStage(team, false);
        (cup as LoCProgress)?.CreateTournamentStage(team, false);
        foreach (var level in levels.Where(level => level.NodeType == CupNodeType.NormalMode))
        {
            int starsBefore = 0;
            cup.CompleteProgress(level, team, win: true, BaseChallengeDefinition.Rank2BaseReward, ref starsBefore);
        }
        foreach (var match in cup.Save.Matches)
        {
            if (cup.TrophyIsOpenNotClaimed)
            {
                match.Completed = true;
            }
            else
            {
                cup.RecordMatch(match.LevelId, 2, 0, wonShootout: null, team);
            }
        }
        foreach (var node in cup.Save.Items.Concat(cup.Save.Matches))
        {
            node.Seen = true;
        }
        cup.SaveProgress();
    }
}
