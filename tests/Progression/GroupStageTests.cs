namespace Strikora.Tests.Progression;

public class GroupStageTests
{
    [Fact]
    public void The_games_between_two_rounds_include_the_player_s_own_of_the_rounds_between()
    {
        const int MyTeam = 1;
        var stage = new SeasonProgressGroups(numGroups: 2, numTeamsPerGroup: 4, MyTeam);
        for (int team = 1; team <= 8; team++)
        {
            stage.AddTeam(team);
        }
        stage.Update();

        var mine = stage
            .GetAllGamesUntil(fromRound: 1, toRound: 4, MyTeam)
            .Where(game => game.HomeTeamId == MyTeam || game.AwayTeamId == MyTeam);
        Assert.Equal([2, 3], mine.Select(game => game.Round));
        Assert.Equal(24, stage.GetAllGamesUntil(fromRound: 0, toRound: 0, MyTeam).Count());
    }
}
