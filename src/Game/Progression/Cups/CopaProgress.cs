namespace Strikora.Progression;

/// <summary>
/// The player's progress in the Copa: five matches in a group of six, then quarter-final, semi-final and final.
/// </summary>
public sealed class CopaProgress : NationsCupProgress
{
    const int QuarterFinalMatchIndex = 5;
    const int SemiFinalMatchIndex = 6;
    const int FinalMatchIndex = 7;
    static readonly int[] levels = [1, 7, 19, 20, 9, 23, 22, 18, 21, 10];
    static readonly int[] groupMatchIds = [11, 12, 13, 14, 15];
    static readonly int[] playoffMatchIds = [16, 17, 24];

    /// <summary>For each position in a group (0 to 5), the positions of its opponents in the order of the matches.</summary>
    static readonly int[][] opponentPositions =
    [
        [4, 3, 5, 1, 2],
        [3, 5, 2, 0, 4],
        [5, 4, 1, 3, 0],
        [1, 0, 4, 2, 5],
        [0, 2, 3, 5, 1],
        [2, 1, 0, 4, 3],
    ];

    public CopaProgress() => gameType = GameType.Copa;

    public override int CurrentVersion => 2;
    protected override IEnumerable<CupDefinition> Levels => Database.Copa.AllLevels;
    protected override string SaveFileName => Core.CopaProgressSaveFile;

    protected override CupProgressSave? ReadSave() =>
        SaveFile.Read(SaveFileName, out CopaProgressSave? found, IsValid) ? found : null;

    protected override int TrophyId => Core.CopaTrophyId;
    protected override int RequiredStars => Core.CopaRequiredStarsToQualify;
    protected override string MatchLostKey => Core.CopaMatchLostKey;
    protected override int FinishedCupCode => Core.TypeCopaPlayoff;

    public override void Create()
    {
        Save = new CopaProgressSave(levels.Length, CurrentVersion);
        foreach (int level in levels)
        {
            Save.AddItem(level);
        }
        CreateGroupStage(myTeamId: 0, isReset: false);
    }

    public override void CreateGroupStage(int myTeamId, bool isReset)
    {
        ClearMatchLostPreference(myTeamId);
        if (Save == null)
        {
            return;
        }
        Save.CreateOrClearMatches(groupMatchIds.Length + playoffMatchIds.Length);
        var group = Database.CopaGroups.GetGroupForTeam(myTeamId);
        int place = group?.TeamIndex(myTeamId) ?? -1;
        if (myTeamId > 0 && (place < 0 || place >= opponentPositions.Length))
        {
            return;
        }

        for (int i = 0; i < groupMatchIds.Length; i++)
        {
            Save.AddGroupMatch(groupMatchIds[i], myTeamId > 0 ? group![opponentPositions[place][i]] : 0);
        }
        foreach (int level in playoffMatchIds)
        {
            Save.AddPlayoffMatch(level, 0);
        }
        Save.AddTrophy(TrophyId);
        if (isReset && myTeamId > 0)
        {
            ReopenFirstMatch();
        }
    }

    public void CreateGroup(int groupNum, out SeasonProgressTeam[] group) =>
        group = CreateTable(Database.CopaGroups[groupNum - 1]?.Teams ?? [], groupNum);

    public override bool ProceedToPlayoff(int myTeamId)
    {
        CreateGroup(1, out var a);
        CreateGroup(2, out var b);
        if (!GroupStage(myTeamId, ref a) || !GroupStage(myTeamId, ref b))
        {
            return false;
        }

        int[] eight = [.. new[] { a[0], b[3], a[1], b[2], b[1], a[2], b[0], a[3] }.Select(t => t.ClubId)];
        int[] four = PlayRound(eight, myTeamId, QuarterFinalMatchIndex);
        int[] two = PlayRound([four[0], four[2], four[1], four[3]], myTeamId, SemiFinalMatchIndex);
        Save?.GetMatch(FinalMatchIndex)?.SetEnemy(two.Last(t => t != myTeamId));
        if (eight.Contains(myTeamId) && Save?.GetMatch(QuarterFinalMatchIndex) is { } first)
        {
            first.Open = true;
        }
        return true;
    }
}
