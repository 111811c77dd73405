namespace Strikora.Tests.Progression;

public class GroupStageTests
{
    [Fact]
    public void The_list_of_games_between_two_rounds_includes_the_players_own_games()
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

    [Theory]
    [InlineData(4, 6)]
    [InlineData(3, 4)]
    public void A_stage_is_finished_when_all_its_games_are_played(int teamsInGroup, int myGames)
    {
        int[] teams = [.. Database.Teams.AllTeams.Take(2 * teamsInGroup).Select(team => team.ID)];
        int myTeam = teams[1];
        var stage = new SeasonProgressGroups(numGroups: 2, teamsInGroup, myTeam);
        Assert.All(teams, team => Assert.True(stage.AddTeam(team)));
        stage.Update();
        var mine = stage.GetGroupByNum(2)!;
        Assert.Equal((myGames, myGames), (mine.NumGames, mine.AllGames.Count()));
        Assert.Equal(("B", $"{Loc.Get("tournament_group")} B"), (mine.GroupName, mine.FullGroupName));
        int firstRound = mine.Scheduler.NextAvailableRoundFor(myTeam, lastRound: 0);
        Assert.Equal(mine.AllGames.First(), mine.GetGameByRound(firstRound));
        Assert.Equal(6, stage.Scheduler!.NumRounds);
        Assert.False(stage.IsFinished);

        foreach (var game in stage.GetAllGamesUntil(fromRound: 0, toRound: 0, myTeam))
        {
            Assert.True(stage.AutoPlayGame(game));
        }
        stage.Sort();
        Assert.True(stage.IsFinished);
        Assert.Equal(4, stage.NumQualifiers);
        Assert.All(
            stage.Groups,
            group => Assert.Equal(group.Teams.Max(team => team.NumPoints), group.GetTeamByPosition(1)!.NumPoints)
        );
    }
}
