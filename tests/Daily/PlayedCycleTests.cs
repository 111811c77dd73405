using Strikora.CareerScreens;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Tests.Daily;

public class PlayedCycleTests
{
    [Fact]
    public void Each_round_that_is_won_costs_energy_brings_points_and_opens_the_next()
    {
        using var game = new GameDriver();
        SavedGames.FinishCareer();
        SavedGames.PlayChallenges(roundsWon: 0, reward: 0);
        game.OpenChallenges();
        for (int round = 0; round < DailyChallengeProgress.MaxRound; round++)
        {
            Assert.Equal(NodeState.Open, ((MapNode)game.ChallengeStop(round)).State);
            int energy = Energy.Instance.EnergyCount;
            game.Press(game.ChallengeStop(round));
            game.Press("pratcise_play");
            Assert.Equal(energy - 1, Energy.Instance.EnergyCount);
            Assert.True(game.PlayLevel(Skill.Good));
            game.Press("label_continue");
            game.AwaitMenu();
            game.AwaitMenu();
        }

        var save = game.Menu.Progress.GetGameModeProgress<DailyChallengeProgress>(GameModeType.DailyChallenges)!.Save!;
        Assert.True(Sight.Shows(LeaderboardPlayer.PointsText(save.Cycle!.Items.Sum(round => round.MaxScore))));
        Assert.True(game.Challenges.finishCycleButton.Visible);
        Assert.All(game.Challenges.Parts.Map.Links, link => Assert.Equal(1, link.Grown));
    }
}
