using System.Formats.Nrbf;
using Strikora.Campaigns;

namespace Strikora.Tests.Progression;

/// <summary>Every save file, read with a reader that knows nothing of the game.</summary>
public sealed class SavedStateTests : IDisposable
{
    readonly Machine machine = new(1);

    public void Dispose() => machine.Dispose();

    sealed record Row(int PlayerId, string FirstName, string Surname, int JerseyNumber, int TeamId) : ICustomPlayer;

    /// <summary>Everything that a player can have.</summary>
    static void FillFolder()
    {
        var career = new CareerProgress();
        career.Create();
        career.AddAndCompleteNode(1);
        foreach (CupProgress cup in new CupProgress[] { new CopaProgress(), new EuroProgress(), new LoCProgress() })
        {
            cup.Create();
            cup.SaveProgress();
        }
        var clubs = Database.Teams.GetTeamsByType(TeamType.Club, 0).ToArray();
        var nations = Database.Teams.GetTeamsByType(TeamType.Nation, 0).ToArray();
        var season = new SeasonProgress();
        var schedule = new SeasonSchedule();
        var tournament = new TournamentProgress();
        season.Create(10, clubs, clubs[0].ID);
        season.SaveProgress();
        season.SaveStats();
        schedule.CreateNew(10, clubs, 1, clubs[0].ID);
        schedule.SaveAll();
        tournament.Create(16, nations, nations[0].ID);
        tournament.ContinueProgress(0, nations[0].ID, 2, 1, false, 0);
        tournament.SaveStats();
        var challenges = new DailyChallengeProgress();
        challenges.Create().SetName("Ada");
        challenges.NewCycle(false, 0);
        challenges.NewLadder(0);
        challenges.SaveProgress(true);
        new DailyQuestsProgress().Create();
        var achievements = new AchievementProgress();
        achievements.Create();
        achievements.SaveProgress();
        CosmeticsProgress.Instance.SetCosmetic(Database.Shop.ForSale[0]);
        TeamCustomizationProgress.Instance.SetPlayer(5, new Row(5, "Ada", "Lane", 9, 17));
        TeamCustomizationProgress.Instance.SaveProgress();
    }

    const string Node = "levelId,open,completed,seen,wasPlayed";
    const string Star = Node + ",stars";
    const string Match = Star + ",stage,enemyTeamId,myScore,theirScore,wasShootout";

    [Theory]
    [InlineData(
        "careerProgress",
        "CareerProgressSave:progress,kitType,alternativeKitId,version",
        "CareerProgressNode:" + Node
    )]
    [InlineData(
        "copaProgress",
        "CopaProgressSave:nodes,matchNodes,version,kitType,alternativeKitId",
        "CopaProgressNode:" + Star,
        "CopaMatchProgressNode:" + Match,
        "CopaMatchStage:value__"
    )]
    [InlineData(
        "euroProgress",
        "EuroProgressSave:nodes,matchNodes,kitType,alternativeKitId",
        "EuroProgressNode:" + Star,
        "EuroMatchProgressNode:" + Match
    )]
    [InlineData(
        "locProgress",
        "LoCProgressSave:nodes,matchNodes,kitType,alternativeKitId,version",
        "LoCProgressNode:" + Star,
        "LoCMatchProgressNode:" + Match
    )]
    [InlineData("seasonProgress", "SeasonProgressTeam:clubId,numWins,numLoses,numDraws,goalsForward,goalsAgainst")]
    [InlineData("seasonSchedule", "SeasonScheduleGame:round,homeTeamId,awayTeamId,homeScore,awayScore,wasPlayed")]
    [InlineData("seasonScheduler", "SeasonScheduler:numTeams,numMutualMatches,idToSlot,slotToId")]
    [InlineData(
        "seasonTeamStats",
        "TeamStats:teamId,gameType,playerStats",
        "PlayerStats:playerId,matchesPlayed,goals,assists"
    )]
    [InlineData("tournamentTeamStats", "TeamStats:teamId,gameType,playerStats")]
    [InlineData(
        "tournamentProgress",
        "TournamentProgressMatch:stage,firstTeamGroupNum,firstTeamGroupPos,secondTeamGroupNum,secondTeamGroupPos,firstTeamID,secondTeamID,winnerID,firstGame,secondGame,hasTwoMatches",
        "TournamentProgressMatchResult:homeGoals,awayGoals,winner"
    )]
    [InlineData(
        "dailyChallengeProgress",
        "DailyChallengeProgressSave:cycle,ladder,playerName,cycleNum,doubleRewards",
        "DailyChallengeCycle:items,specialMode",
        "DailyChallengeCycleItem:" + Node + ",maxScore",
        "DailyChallengeProgressLadder:items,currentDivision",
        "DailyChallengeProgressLadderItem:playerName,points,isPc,aiThreshold,cycleNum,roundNum"
    )]
    [InlineData(
        "dailyQuestsProgress",
        "DailyQuestsProgressSave:progress,rewardProgress",
        "DailyQuestProgressItem:id,currentProgress,currentProgressF,maxProgress,completed,claimed,seen,difficulty,variableOne,variableTwo",
        "DailyQuestRewardProgressItem:id,currentProgress,maxProgress,completed,claimed,seen,kitId,type"
    )]
    [InlineData(
        "achievementProgress",
        "AchievementProgressSave:progress,version",
        "AchievementProgressItem:id,stagesToClaim,completed,currentStage,currentProgress,claimedProgress,seenProgress,fCurrentProgress"
    )]
    [InlineData("cosmeticsProgress", "Cosmetic:id,type")]
    [InlineData("teamCustomizationProgress", "TeamCustomizationPlayer:id,firstName,lastName,jerseyNumber,teamId")]
    [InlineData("teamCustomizationProgressTeams", "TeamCustomizationTeam:id,captainId")]
    public void A_save_file_holds_exactly_these_classes_and_members(string file, params string[] classes)
    {
        FillFolder();
        using var stream = File.OpenRead(Path.Combine(Device.DataFolder, file + ".save"));
        NrbfDecoder.Decode(stream, out var records);
        var found = records
            .Values.OfType<ClassRecord>()
            .GroupBy(r => r.TypeName.Name)
            .ToDictionary(g => g.Key, g => g.First().MemberNames.Order());
        foreach (string[] one in classes.Select(c => c.Split(':')))
        {
            Assert.Equal(one[1].Split(',').Order(), found[one[0]]);
        }
    }

    /// <summary>A changed number can't be told from a true one, but a changed name must never pass for an empty state.</summary>
    [Theory]
    [InlineData("progress")]
    [InlineData("nodes")]
    [InlineData("KeyValuePairs")]
    public void A_flipped_bit_in_a_main_member_is_damage(string member)
    {
        FillFolder();
        byte[] name = [(byte)member.Length, .. System.Text.Encoding.ASCII.GetBytes(member)];
        var files = Directory
            .GetFiles(Device.DataFolder, "*.save")
            .Select(File.ReadAllBytes)
            .Where(file => file.AsSpan().IndexOf(name) >= 0)
            .ToArray();
        Assert.NotEmpty(files);
        foreach (byte[] file in files)
        {
            int start = file.AsSpan().IndexOf(name);
            for (int bit = 0; bit < 8 * name.Length; bit++)
            {
                byte[] changed = [.. file];
                changed[start + bit / 8] ^= (byte)(1 << bit % 8);
                Assert.ThrowsAny<Exception>(() => SaveReader.Read(changed));
            }
        }
    }

    [Fact]
    public void A_damaged_or_foreign_file_is_kept_aside_and_costs_no_more_than_itself()
    {
        FillFolder();
        File.WriteAllBytes(Core.CopaProgressSaveFile, File.ReadAllBytes(Core.CopaProgressSaveFile)[..200]);
        File.Copy(Core.EuroProgressSaveFile, Core.LoCProgressSaveFile, true);
        File.WriteAllText(Core.TeamCustomizationProgressSaveFile, "nonsense");
        machine.Kill();
        Assert.False(new CopaProgress().LoadProgress(false));
        Assert.False(new LoCProgress().LoadProgress(false));
        Assert.True(new EuroProgress().LoadProgress(false));
        Assert.True(TeamCustomizationProgress.Instance.IsTeamEdited(17));
        foreach (
            string file in new[]
            {
                Core.CopaProgressSaveFile,
                Core.LoCProgressSaveFile,
                Core.TeamCustomizationProgressSaveFile,
            }
        )
        {
            Assert.Equal((false, true), (File.Exists(file), File.Exists(file + ".bad")));
        }
    }

    [Fact]
    public void An_edited_captain_leads_his_team()
    {
        int team = Database.Teams.AllTeams.First().ID;
        var last = Database.Players.GetPlayersByTeamId(team, true).First();
        TeamCustomizationProgress.Instance.SetTeam(team, last.PlayerId);
        TeamCustomizationProgress.Instance.SaveProgress();
        machine.Kill();
        Assert.Equal(last.PlayerId, Database.Players.GetTeamCaptainId(team));
    }
}
