namespace Strikora.Progression;

/// <summary>
/// The player's progress in the Euro: three group matches, then four knock-out rounds. In some groups, one team comes from a
/// draw. If the player's team needs this draw to take part, it is always drawn.
/// </summary>
public sealed class EuroProgress : NationsCupProgress
{
    const int PlaceHolderId = -9;
    const int NumGroups = 6;
    const int NumLevels = 10;

    // Indices of the knock-out rounds among the player's matches.
    const int RoundOf16MatchIndex = 3;
    const int QuarterFinalMatchIndex = 4;
    const int SemiFinalMatchIndex = 5;
    const int FinalMatchIndex = 6;

    /// <summary>
    /// Key: the four groups whose third-placed teams advance. Value: four letters that say which of these teams play against
    /// the winners of groups B, C, E and F.
    /// </summary>
    static readonly Dictionary<GroupFlag, string> thirdPlaceOpponents = new()
    {
        [GroupFlag.A | GroupFlag.B | GroupFlag.C | GroupFlag.D] = "ADBC",
        [GroupFlag.A | GroupFlag.B | GroupFlag.C | GroupFlag.E] = "AEBC",
        [GroupFlag.A | GroupFlag.B | GroupFlag.C | GroupFlag.F] = "AFBC",
        [GroupFlag.A | GroupFlag.B | GroupFlag.D | GroupFlag.E] = "DEAB",
        [GroupFlag.A | GroupFlag.B | GroupFlag.D | GroupFlag.F] = "DFAB",
        [GroupFlag.A | GroupFlag.B | GroupFlag.E | GroupFlag.F] = "EFBA",
        [GroupFlag.A | GroupFlag.C | GroupFlag.D | GroupFlag.E] = "EDCA",
        [GroupFlag.A | GroupFlag.C | GroupFlag.D | GroupFlag.F] = "FDCA",
        [GroupFlag.A | GroupFlag.C | GroupFlag.E | GroupFlag.F] = "EFCA",
        [GroupFlag.A | GroupFlag.D | GroupFlag.E | GroupFlag.F] = "EFDA",
        [GroupFlag.B | GroupFlag.C | GroupFlag.D | GroupFlag.E] = "EDBC",
        [GroupFlag.B | GroupFlag.C | GroupFlag.D | GroupFlag.F] = "FDCB",
        [GroupFlag.B | GroupFlag.C | GroupFlag.E | GroupFlag.F] = "FECB",
        [GroupFlag.B | GroupFlag.D | GroupFlag.E | GroupFlag.F] = "FEDB",
        [GroupFlag.C | GroupFlag.D | GroupFlag.E | GroupFlag.F] = "FEDC",
    };

    [Flags]
    public enum GroupFlag
    {
        None = 0,
        A = 1,
        B = 2,
        C = 4,
        D = 8,
        E = 16,
        F = 32,
    }

    public EuroProgress() => gameType = GameType.Euro;

    protected override IEnumerable<CupDefinition> Levels => Database.Euro.AllLevels;
    protected override string SaveFileName => Core.EuroProgressSaveFile;

    protected override CupProgressSave? ReadSave() =>
        SaveFile.Read(SaveFileName, out EuroProgressSave? found, IsValid) ? found : null;

    protected override int TrophyId => Core.EuroTrophyId;
    protected override int RequiredStars => Core.EuroRequiredStarsToQualify;
    protected override string MatchLostKey => Core.EuroMatchLostKey;
    protected override int FinishedCupCode => Core.TypeEuroPlayoff;

    public override void Create()
    {
        Save = new EuroProgressSave(NumLevels);
        for (int level = 1; level <= NumLevels; level++)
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
        Save.CreateOrClearMatches(Save.MaxNumGroupMatches + Save.MaxNumPlayoffMatches);
        int level = NumLevels + 1;
        foreach (int opponent in myTeamId > 0 ? GroupOpponentsOf(myTeamId) : [0, 0, 0])
        {
            if (Save.AddGroupMatch(level, opponent))
            {
                level++;
            }
        }
        for (int i = 0; i < Save.MaxNumPlayoffMatches; i++)
        {
            Save.AddPlayoffMatch(level++, 0);
        }
        Save.AddTrophy(level);
        if (isReset && myTeamId > 0)
        {
            ReopenFirstMatch();
        }
    }

    static IEnumerable<int> GroupOpponentsOf(int myTeamId)
    {
        for (int group = 1; group <= NumGroups; group++)
        {
            if (Teams(group, myTeamId).Contains(myTeamId))
            {
                return Teams(group, myTeamId).Where(id => id != myTeamId);
            }
        }
        return [];
    }

    public void CreateGroup(int groupNum, int myTeamId, out SeasonProgressTeam[] group) =>
        group = CreateTable(Teams(groupNum, myTeamId), groupNum);

    static IEnumerable<int> Teams(int groupNum, int myTeamId)
    {
        int pot = Database.EuroDrawGroups.GetGroupForTeam(myTeamId)?.GroupNum ?? 0;
        bool isFourth = pot == 1 && TeamIdInPot(1, 3) == myTeamId;
        int myGroup = pot switch
        {
            1 => isFourth ? 3 : 6,
            2 => 5,
            3 => 4,
            4 => 3,
            _ => 0,
        };
        int other = groupNum switch
        {
            3 => TeamIdInPot(4),
            4 => TeamIdInPot(3),
            5 => TeamIdInPot(2),
            6 => TeamIdInPot(isFourth ? 4 : 1),
            _ => 0,
        };
        return (Database.EuroGroups[groupNum - 1]?.Teams ?? []).Select(id =>
            id != PlaceHolderId ? id
            : groupNum == myGroup ? myTeamId
            : other
        );
    }

    static int TeamIdInPot(int pot, int position = 0) => Database.EuroDrawGroups[pot - 1]?[position] ?? 0;

    static GroupFlag Flag(int groupNum) => (GroupFlag)(1 << (groupNum - 1));

    public override bool ProceedToPlayoff(int myTeamId)
    {
        var groups = new SeasonProgressTeam[NumGroups][];
        for (int i = 0; i < NumGroups; i++)
        {
            CreateGroup(i + 1, myTeamId, out groups[i]);
            if (groups[i].Length < 3 || !GroupStage(myTeamId, ref groups[i]))
            {
                return false;
            }
        }
        var bestThirds = groups
            .Select(g => g[2])
            .Order(new SeasonProgressComparer())
            .Take(4)
            .Aggregate(GroupFlag.None, (all, t) => all | Flag(t.GroupNum));
        string drawn = thirdPlaceOpponents[bestThirds];
        int At(char group, int place) => groups[group - 'A'][place].ClubId;
        int Winner(char group) => At(group, 0);
        int Second(char group) => At(group, 1);
        int Third(int i) => At(drawn[i], 2);

        int[] sixteen =
        [
            Winner('B'),
            Third(0),
            Winner('A'),
            Second('C'),
            Winner('F'),
            Third(3),
            Second('D'),
            Second('E'),
            Winner('E'),
            Third(2),
            Winner('D'),
            Second('F'),
            Winner('C'),
            Third(1),
            Second('A'),
            Second('B'),
        ];
        int[] eight = PlayRound(sixteen, myTeamId, RoundOf16MatchIndex);
        int[] four = PlayRound(eight, myTeamId, QuarterFinalMatchIndex);
        int[] two = PlayRound(four, myTeamId, SemiFinalMatchIndex);
        Save?.GetMatch(FinalMatchIndex)?.SetEnemy(two.Last(t => t != myTeamId));
        if (sixteen.Contains(myTeamId) && Save?.GetMatch(RoundOf16MatchIndex) is { } first)
        {
            first.Open = true;
        }
        return true;
    }
}
