using Strikora.CareerScreens;
using Strikora.Menu;

namespace Strikora.Tests.Daily;

public class DailyChallengeCycleTests
{
    [Fact]
    public void Each_won_round_costs_energy_gives_points_and_unlocks_the_next_round()
    {
        using var game = new GameDriver();
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteChallenges(roundsWon: 0, reward: 0);
        game.OpenDailyChallenges();
        for (int round = 0; round < DailyChallengeProgress.MaxRound; round++)
        {
            Assert.Equal(NodeState.Open, ((MapNode)game.FindChallengeStop(round)).State);
            int energy = Energy.Instance.EnergyCount;
            game.Press(game.FindChallengeStop(round));
            game.Press("pratcise_play");
            Assert.Equal(energy - 1, Energy.Instance.EnergyCount);
            Assert.True(game.PlayLevel(Skill.Good));
            game.Press("label_continue");
            game.WaitForMenu();
            game.WaitForMenu();
        }

        var save = game.Menu.Progress.GetGameModeProgress<DailyChallengeProgress>(GameModeType.DailyChallenges)!.Save!;
        Assert.True(
            VisibleScreen.Shows(LeaderboardPlayer.FormatPoints(save.Cycle!.Items.Sum(round => round.MaxScore)))
        );
        Assert.True(game.DailyChallengesScreen.finishCycleButton.Visible);
        Assert.All(game.DailyChallengesScreen.Parts.Map.Links, link => Assert.Equal(1, link.OpenFraction));
    }
}
