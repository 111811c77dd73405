namespace Strikora.Tests.Match;

public class TeamTests : IDisposable
{
    readonly SceneObject field = new("field");

    public void Dispose() => field.DestroyNow();

    Team CreateTeam(TeamSide side, params Vector3[] places)
    {
        var team = new SceneObject(side.ToString(), field.Transform).Add<Team>();
        team.Setup(1, side, side == TeamSide.Home ? FieldSide.Left : FieldSide.Right);
        team.Players = [.. places.Select((place, slot) => CreatePlayer(team, slot, place))];
        return team;
    }

    static SoccerPlayer CreatePlayer(Team team, int slot, Vector3 place)
    {
        var player = new SceneObject("player", team.Transform).Add(
            new SoccerPlayer { Type = slot == 0 ? FieldObjectType.Goalkeeper : FieldObjectType.FieldPlayer }
        );
        player.SetupData(team, slot + 1, null);
        player.SetPosition(place, false);
        return player;
    }

    [Fact]
    public void Two_objects_for_the_same_footballer_are_equal()
    {
        Team home = CreateTeam(TeamSide.Home, default, default);
        Team twin = CreateTeam(TeamSide.Home, default, default);
        Team away = CreateTeam(TeamSide.Away, default, default);
        Assert.True(home == twin && home != away && home.GetHashCode() == twin.GetHashCode());
        Assert.True(home.Players[1] == twin.Players[1]);
        Assert.Equal(home.Players[1]!.GetHashCode(), twin.Players[1]!.GetHashCode());
        Assert.True(home.Players[1] != away.Players[1]);
        Assert.True(home.Players[1] != home.Players[0]);
        Assert.True(home.Players[1] != null);
    }

    /// <summary>
    /// The keeper stands at x = 0, the others at 10, -10 and 30. <c>slot</c> is the index of the player who must be
    /// found.
    /// </summary>
    [Theory]
    [InlineData(1, -1, false, 1)] // 9 and 11 units away: the nearer player
    [InlineData(0, -1, false, 1)] // equally near: the lower slot
    [InlineData(0, -1, true, 0)]
    [InlineData(0, 1, false, 2)]
    [InlineData(40, 3, false, 1)]
    public void The_nearest_player_is_found(float x, int skippedSlot, bool includesKeepers, int slot)
    {
        var team = CreateTeam(TeamSide.Home, default, new(10, 0, 0), new(-10, 0, 0), new(30, 0, 0));
        Assert.Same(
            team.Players[slot],
            team.GetClosestPlayer(new(x, 0, 0), team.GetPlayer(skippedSlot), includesKeepers)
        );
    }

    [Fact]
    public void Field_players_take_penalties_in_turn_beginning_with_the_last()
    {
        var team = CreateTeam(TeamSide.Home, new Vector3[4]);
        string Takers(int count) =>
            string.Join(
                " ",
                Enumerable.Range(0, count).Select(_ => Array.IndexOf(team.Players, team.GetPenaltyShooter()))
            );
        Assert.Equal("3 2 1 3 2", Takers(5));
        team.ResetPenaltyShooters();
        Assert.Equal("3", Takers(1));
        Assert.Null(CreateTeam(TeamSide.Away).GetPenaltyShooter());
    }

    [Theory]
    [InlineData(39.9f, 39.9f)]
    [InlineData(-55, -40)]
    public void Nobody_stands_on_the_touch_line_at_a_throw_in(float z, float expected)
    {
        var team = CreateTeam(TeamSide.Home, default, new(5, 1, z), new(0, 0, 50));
        team.Players[0] = null;
        team.EnsureNobodyInAut(team.Players[2]);
        Assert.Equal(new(5, 1, expected), team.Players[1]!.Position);
        Assert.Equal(50, team.Players[2]!.Position.Z);
    }
}
