using Strikora.Campaigns;

namespace Strikora.Tests.Progression;

/// <summary>Tests how the result of a level brings stars, unlocks the next level and qualifies for the cup.</summary>
public sealed class StarTests : IDisposable, IProgressCallbackClient
{
    readonly SimulatedComputer computer = new(1);
    readonly EuroProgress euro = new();
    readonly List<string> receivedCallbacks = [];

    public StarTests()
    {
        euro.Create();
        euro.SetClient(this);
        foreach (var node in euro.Save!.Items)
        {
            node.Open = node.LevelId <= 2;
        }
    }

    public void Dispose() => computer.Dispose();

    void IProgressCallbackClient.AfterCompleteProgress(BaseCareerDefinition dDef, GameType type) =>
        receivedCallbacks.Add($"won {dDef.Id}");

    void IProgressCallbackClient.AfterContinueProgress(GameType type) => receivedCallbacks.Add($"qualified {type}");

    void IProgressCallbackClient.AfterOpenAlreadyComplete(GameType type) => receivedCallbacks.Add("won again");

    bool RecordResult(int level, int reward, out int starsBefore)
    {
        starsBefore = -1;
        return euro.CompleteProgress(Database.Euro.GetLevelDataById(level)!, 0, reward >= 80, reward, ref starsBefore);
    }

    int Stars(int level) => euro.Save!.GetItem(level)!.NumStars;

    [Fact]
    public void A_first_win_unlocks_the_next_level_and_a_better_win_only_adds_stars()
    {
        Assert.False(RecordResult(3, 240, out _)); // the level is still locked
        Assert.False(RecordResult(2, 10, out _)); // the level was lost
        Assert.False(euro.Save!.GetItem(3)!.Open);

        Assert.True(RecordResult(2, 160, out int before));
        Assert.Equal((0, 2, true), (before, Stars(2), euro.Save.GetItem(3)!.Open));
        Assert.False(RecordResult(2, 80, out before));
        Assert.Equal((2, 2), (before, Stars(2)));
        Assert.False(RecordResult(2, 240, out before));
        Assert.Equal((2, 3), (before, Stars(2)));
        Assert.Equal(
            (2, 3, true),
            (GameInfo.Instance.OldStars, GameInfo.Instance.NewStars, GameInfo.Instance.NodeUpdate)
        );
        Assert.Equal(["won 2", "won again", "won again"], receivedCallbacks);
    }

    [Fact]
    public void The_sixteenth_star_qualifies_for_the_Euro_and_only_once()
    {
        foreach (int level in Enumerable.Range(2, 8))
        {
            RecordResult(level, level < 9 ? 160 : 80, out _);
        }
        Assert.Equal((15, false, true), (euro.TotalStars, euro.IsQualified, euro.OpenButCantQualify));
        RecordResult(9, 160, out _);
        RecordResult(2, 240, out _);
        Assert.True(euro.IsQualified);
        Assert.Single(receivedCallbacks, "qualified Euro");
    }

    [
        Theory,
        InlineData(0, 80, 1),
        InlineData(0, 160, 2),
        InlineData(0, 240, 3),
        InlineData(0, 100, 0),
        InlineData(0, 0, 0),
        InlineData(200, 200, 2),
        InlineData(200, 160, 2)
    ]
    public void The_number_of_stars_follows_from_the_reward(int secondRankReward, int reward, int stars) =>
        Assert.Equal(
            stars,
            BaseChallengeDefinition.GetRankByScore(
                new() { Ranks = [new(), new() { Reward = secondRankReward }, new()] },
                reward
            )
        );
}
