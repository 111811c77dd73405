namespace Strikora.Tests.Match;

public sealed class StatisticsTests
{
    readonly GameStats stats;
    readonly Dictionary<TeamSide, SoccerPlayer> players = [];

    public StatisticsTests()
    {
        stats = new SceneObject("statistics").Add<GameStats>();
        foreach (var side in new[] { TeamSide.Home, TeamSide.Away })
        {
            var team = new SceneObject("team").Add<Team>();
            team.Setup(1, side, FieldSide.Left);
            players[side] = new SceneObject("player").Add<SoccerPlayer>();
            players[side].SetupDataPratcise(team, 9);
        }
    }

    /// <summary>
    /// Each character is an event. h, a: the home or the away team gets the ball. P, S: the home team passes or shoots. +,
    /// -: that shot is on or off target. o: play stops.
    /// </summary>
    [Theory]
    [InlineData("hPh", 1, 1, 0, 0)]
    [InlineData("hPa", 1, 0, 0, 0)]
    [InlineData("hPhh", 1, 1, 0, 0)] // winning a loose ball is no pass
    [InlineData("hPoh", 0, 0, 0, 0)] // nobody received the pass before the whistle
    [InlineData("hS+", 0, 0, 1, 1)]
    [InlineData("hS-", 0, 0, 1, 0)]
    [InlineData("hS+-", 0, 0, 1, 1)] // the keeper has pushed the ball over the goal line
    [InlineData("hSa+", 0, 0, 0, 0)] // the away team has stopped the shot, so the + after that has no effect
    [InlineData("hS+S-S+", 0, 0, 3, 2)]
    public void Passes_and_shots_count_once_their_result_is_known(
        string play,
        int passes,
        int completed,
        int shots,
        int onTarget
    )
    {
        foreach (char c in play)
        {
            switch (c)
            {
                case 'h':
                    stats.UpdatePosession(players[TeamSide.Home]);
                    break;
                case 'a':
                    stats.UpdatePosession(players[TeamSide.Away]);
                    break;
                case 'P':
                    stats.PassStart(TeamSide.Home);
                    break;
                case 'S':
                    stats.ShotStart(TeamSide.Home);
                    break;
                case '+':
                    stats.ShotOnTarget(TeamSide.Away);
                    break;
                case '-':
                    stats.ShotOffTarget(TeamSide.Away);
                    break;
                case 'o':
                    stats.ResetPassFlag();
                    break;
            }
        }
        var home = stats.Stats(TeamSide.Home);
        Assert.Equal(
            (passes, completed, shots, onTarget),
            (home.GetPassesTotal, home.GetPassesCompleted, home.GetShotsTotal, home.GetShotsOnTargetTotal)
        );
    }

    [Fact]
    public void Possession_is_the_time_between_winning_and_losing_the_ball()
    {
        void Seconds(int s)
        {
            for (int i = 0; i < s * 60; i++)
            {
                World.RunFrame(1 / 60f);
            }
        }
        stats.UpdatePosession(players[TeamSide.Home]);
        Seconds(3);
        stats.UpdatePosession(null); // while the ball flies, the home team still has possession
        Seconds(1);
        stats.UpdatePosession(players[TeamSide.Away]);
        Seconds(2);
        Time.Scale = 0;
        Seconds(5);
        Time.Scale = 1;
        Seconds(1);
        stats.StopLogging();
        Seconds(5);
        stats.UpdatePosession(players[TeamSide.Home]);
        Seconds(1);
        stats.StopLogging();
        Assert.Equal(
            (5f, 3f),
            (
                MathF.Round(stats.Stats(TeamSide.Home).GetPossessionTotal, 1),
                MathF.Round(stats.Stats(TeamSide.Away).GetPossessionTotal, 1)
            )
        );
    }
}
