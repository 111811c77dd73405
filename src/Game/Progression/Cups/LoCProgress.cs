namespace Strikora.Progression;

/// <summary>
/// The player's progress in the league of champions. A qualified club wins its group without playing and starts in the
/// round of 16. All rounds except the final have two legs.
/// </summary>
public sealed class LoCProgress : CupProgress
{
    const int NumGroups = 8;
    const int FinalMatchIndex = 6;

    /// <summary>Number of levels in the save file. The cup uses only the first <see cref="NumLevels"/> of them.</summary>
    const int SavedLevelCount = 10;
    const int NumLevels = 8;

    public LoCProgress() => gameType = GameType.LoC;

    public override int CurrentVersion => 3;
    protected override IEnumerable<CupDefinition> Levels => Database.LoC.AllLevels;
    protected override string SaveFileName => Core.LoCProgressSaveFile;

    protected override CupProgressSave? ReadSave() =>
        SaveFile.Read(SaveFileName, out LoCProgressSave? found, IsValid) ? found : null;

    protected override int TrophyId => Core.LoCTrophyId;
    protected override int RequiredStars => Core.LoCRequiredStarsToQualify;
    protected override string MatchLostKey => Core.LoCMatchLostKey;
    protected override int FinishedCupCode => Core.TypeLoCPlayoff;

    /// <summary>Whether the player has played a match without winning it.</summary>
    public bool PlayerLostMatch =>
        Save?.Matches.Any(m => (m.Completed || m.WasPlayed) && m.MyScore <= m.TheirScore) ?? false;

    public override void Create()
    {
        Save = new LoCProgressSave(SavedLevelCount, CurrentVersion);
        for (int level = 1; level <= NumLevels; level++)
        {
            Save.AddItem(level);
        }
        CreateTournamentStage(myTeamId: 0, isReset: false);
    }

    public void CreateTournamentStage(int myTeamId, bool isReset)
    {
        ClearMatchLostPreference(myTeamId);
        if (Save == null)
        {
            return;
        }
        Save.CreateOrClearMatches(Save.MaxNumPlayoffMatches);
        for (int level = NumLevels + 1; level < TrophyId; level++)
        {
            Save.AddPlayoffMatch(level, 0);
        }
        Save.AddTrophy(TrophyId);
        if (isReset && myTeamId > 0)
        {
            ReopenFirstMatch();
        }
    }

    public override void ProceedToNextStage(int myTeamId)
    {
        CreateTournamentStage(myTeamId, isReset: false);
        ProceedToPlayoff(myTeamId);
        PromoteToTournament(seen: false);
    }

    /// <summary>
    /// Whether the player can play a match. After a lost tie, the player can also repeat its first leg. Other completed
    /// matches can't be repeated.
    /// </summary>
    public override bool CanPlay(CupMatchProgressNode match)
    {
        int stage = IndexOfMatch(match);
        return match.IsPending || (stage % 2 == 0 && Save!.GetMatch(stage + 1) is { IsPending: true, WasPlayed: true });
    }

    int IndexOfMatch(CupMatchProgressNode match) => Save!.Matches.TakeWhile(m => m != match).Count();

    /// <summary>
    /// The player always advances after a first leg. After a second leg, the goals of both legs are added. The final is a
    /// single match.
    /// </summary>
    protected override bool PlayerAdvances(CupMatchProgressNode match, bool? wonShootout, ref bool won)
    {
        int stage = IndexOfMatch(match);
        if (stage == FinalMatchIndex)
        {
            return won;
        }
        if (stage % 2 == 0)
        {
            return true;
        }
        var first = Save!.GetMatch(stage - 1)!;
        return won = wonShootout ?? first.MyScore + match.MyScore > first.TheirScore + match.TheirScore;
    }

    protected override bool IsLost(CupMatchProgressNode match) => match.MyScore < match.TheirScore;

    public void CreateGroup(int groupNum, out SeasonProgressTeam[] group) =>
        group = CreateTable(Database.LoCGroups[groupNum - 1]?.Teams ?? [], groupNum);

    /// <summary>Simulates the matches of a group and sorts its table. The player's club wins all its matches 3:0.</summary>
    public bool GroupStage(int myTeamId, ref SeasonProgressTeam[] table)
    {
        SimulateGroup(
            table,
            meetings: 2,
            myTeamId,
            game => game.SetScore(game.HomeTeamId == myTeamId ? 3 : 0, game.AwayTeamId == myTeamId ? 3 : 0)
        );
        Array.Sort(table, new SeasonProgressComparer());
        return true;
    }

    /// <summary>
    /// Draws an opponent from the runners-up and removes it from their list. If possible, it comes from another group
    /// and another association.
    /// </summary>
    public SeasonProgressTeam? GetEnemy(
        int groupNum,
        FootballAssociation assoc,
        ref SeasonProgressTeam?[] unseededTeams
    )
    {
        int chosen = Array.FindIndex(
            unseededTeams,
            t => t != null && t.GroupNum != groupNum && Association(t) != assoc
        );
        if (chosen < 0)
        {
            chosen = Array.FindIndex(unseededTeams, t => t != null);
        }
        if (chosen < 0)
        {
            return null;
        }
        var enemy = unseededTeams[chosen];
        unseededTeams[chosen] = null;
        return enemy;
    }

    static FootballAssociation Association(SeasonProgressTeam team) =>
        Database.Teams.GetTeamById(team.ClubId)?.Association ?? FootballAssociation.Unknown;

    public bool ProceedToPlayoff(int myTeamId)
    {
        var groups = new SeasonProgressTeam[NumGroups][];
        for (int i = 0; i < NumGroups; i++)
        {
            CreateGroup(i + 1, out groups[i]);
            GroupStage(myTeamId, ref groups[i]);
        }
        SeasonProgressTeam[] winners = [.. groups.Select(g => g[0])];
        SeasonProgressTeam?[] runnersUp = [.. groups.Select(g => g[1])];
        Utils.Reshuffle(winners, 0);
        Utils.Reshuffle(runnersUp, 0);

        int[] teams =
        [
            .. winners.SelectMany(w => new[] { w.ClubId, GetEnemy(w.GroupNum, Association(w), ref runnersUp)!.ClubId }),
        ];
        for (int leg = 0; leg < FinalMatchIndex; leg += 2)
        {
            if (leg > 0)
            {
                Utils.Reshuffle(teams, 0);
            }
            teams = PlayRound(teams, myTeamId, leg, leg + 1);
        }
        Save?.GetMatch(FinalMatchIndex)?.SetEnemy(teams.Last(t => t != myTeamId));
        if (Save?.FirstMatch is { EnemyTeamId: > 0 } first)
        {
            first.Open = true;
        }
        return true;
    }
}
