using Strikora.Menu;

namespace Strikora.Tests.Progression;

/// <summary>Tests methods that reset progress, and queries that no screen uses at present.</summary>
public sealed class ResetTests : IDisposable
{
    readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Cleared_progress_contains_no_items()
    {
        var career = new CareerProgress();
        career.Create();
        career.SetProgress(1, new());
        career.Clear();
        Assert.False(career.GetProgressById(1, out _));

        var achievements = new AchievementProgress();
        achievements.Create();
        achievements.UpdateProgress(Core.AchievementCopaEnterId, save: false);
        achievements.ClaimProgress(Core.AchievementCopaEnterId);
        achievements.Clear();
        Assert.False(achievements.GetProgressById(Core.AchievementCopaEnterId, out _));

        var cycle = new DailyChallengeCycle(numItems: 2);
        cycle.AddItem(levelId: 1, out _);
        cycle.Clear(numItems: 3);
        Assert.Equal((3, 0), (cycle.NumItems, cycle.Items.Count()));

        var edits = TeamCustomizationProgress.Instance;
        edits.SetTeam(teamId: 17, captainId: 1);
        Assert.True(edits.GetTeamById(17, out var team));
        team.SetTeam(id: 17, captainId: 2);
        Assert.Equal(2, team.CaptainId);
        edits.Clear();
        Assert.False(edits.IsTeamEdited(17));
    }

    [Fact]
    public void A_bought_kit_can_be_removed()
    {
        var owned = CosmeticsProgress.Instance;
        var kit = Database.Shop.Cosmetics.First();
        owned.SetCosmetic(kit);
        Assert.True(owned.GetCosmeticById(kit.ID, out var item));
        item.SetCosmetic(kit.ID, CosmeticProductType.ExclusiveKit);
        Assert.Equal(1, owned.GetCountByType(CosmeticProductType.ExclusiveKit));
        Assert.True(owned.RemoveCosmetic(kit.ID));
        Assert.False(owned.IsPurchased(kit.ID));
        owned.SetCosmetic(kit);
        owned.Clear();
        Assert.Equal(0, owned.GetCount());
    }

    [Fact]
    public void A_cup_remembers_its_number_of_stars_before_the_last_level()
    {
        var cup = SavedCompetitions.WriteCup(GameModeType.Copa, team: 46, stars: [3, 2]);
        Assert.Equal((5, 3), (cup.TotalStars, cup.TotalStarsOld));
        Assert.Equal(cup.Save!.Items.Count(), cup.Save.NumItems);
    }

    [Fact]
    public void New_quests_are_unseen_and_reject_an_invalid_time()
    {
        var quests = new DailyQuestsProgress();
        quests.Create();
        quests.CreateQuests();
        var save = quests.Save!;
        Assert.DoesNotContain(save.AvailableQuests, quest => quest.WasSeen);
        Assert.Equal(save.GetRewardsCount, save.AllRewards.Count(reward => !reward.WasSeen));
        Assert.False(save.UpdateCycleTimeout("never"));
    }

    [Fact]
    public void Experience_is_unclaimed_until_it_is_claimed()
    {
        game.OpenMenu();
        var leveling = Leveling.Instance!;
        leveling.AddXp();
        Assert.True(leveling.HasUnclaimedXP);
        leveling.ClaimXp();
        Assert.False(leveling.HasUnclaimedXP);
    }
}
