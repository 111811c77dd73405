using Strikora.Content;

namespace Strikora.Tests.Match;

public class FootballerTests : IDisposable
{
    readonly TestPitch ground = new();
    readonly Team home = CreateTeam(TeamSide.Home);
    readonly Team away = CreateTeam(TeamSide.Away);

    public void Dispose() => ground.Dispose();

    static Team CreateTeam(TeamSide side)
    {
        var team = new SceneObject(side.ToString()).Add<Team>();
        team.Setup(1, side, side == TeamSide.Home ? FieldSide.Left : FieldSide.Right);
        return team;
    }

    static SoccerPlayer CreatePlayer(Team team, int number, Vector3 at, bool keeper = false)
    {
        var player = (keeper ? PlayerTemplates.Goalkeeper : PlayerTemplates.FieldPlayer).Create<SoccerPlayer>(
            team.Transform
        );
        player.SetupDataPratcise(team, number);
        player.SetPosition(at, true);
        return player;
    }

    [Fact]
    public void A_player_who_gets_the_ball_takes_it_from_its_owner()
    {
        SoccerPlayer first = CreatePlayer(home, 2, default);
        SoccerPlayer second = CreatePlayer(away, 2, new(10, 0, 0));
        first.GiveBall(ground.Ball);
        var heard = new List<BallOwner?>();
        ground.Ball.OwnerChanged += heard.Add;
        second.GiveBall(ground.Ball, toHands: true);
        Assert.Equal([null, second], heard);
        Assert.True(second is { HasBall: true, BallInHands: true } && !first.HasBall);

        second.GiveBall(ground.Ball);
        Assert.Equal(2, heard.Count); // no new owner is reported, since the player only moves the ball from the hands to the feet
        Assert.False(second.BallInHands);
    }

    /// <summary>
    /// Whether the tackler slides, the distance in units to the ball, the seconds for which its owner has had it, the
    /// owner's role, and whether the tackle wins the ball.
    /// </summary>
    [Theory]
    [InlineData(false, 2.9f, 1, "opponent", true)]
    [InlineData(false, 3.1f, 1, "opponent", false)]
    [InlineData(false, 2.9f, .1f, "opponent", false)]
    [InlineData(true, 3.9f, 1, "opponent", true)]
    [InlineData(true, 4.1f, 1, "opponent", false)]
    [InlineData(true, 3.9f, .1f, "opponent", false)]
    [InlineData(true, 2, 1, "mate", false)]
    [InlineData(true, 2, 1, "keeper", false)]
    public void A_tackle_wins_a_ball_within_reach(
        bool slide,
        float away,
        float secondsHeld,
        string victimRole,
        bool wins
    )
    {
        var tackler = CreatePlayer(home, 2, default);
        var victim = CreatePlayer(victimRole == "mate" ? home : this.away, 3, new(0, 0, 20), victimRole == "keeper");
        victim.GiveBall(ground.Ball, toHands: victimRole == "keeper");
        ground.PlayUntil(() => false, secondsHeld);
        ground.Ball.Parent = null; // detaches the ball from its owner's feet, so that the distance is exact
        ground.Ball.SetPosition(tackler.Position + new Vector3(0, 0, away), true);

        tackler.SetTackleTarget(victim);
        tackler.FinishTackling(slide);
        Assert.Equal(!wins, victim.HasBall);
        if (!wins)
        {
            return;
        }
        Assert.True(ground.Ball is { HasOwner: false, IsMoving: true } && ground.Ball.PreviousOwner == tackler);
    }

    [Fact]
    public void A_ball_won_by_a_standing_tackle_stays_near_the_tackler()
    {
        var tackler = CreatePlayer(home, 2, default);
        var victim = CreatePlayer(away, 3, new(0, 0, 3.5f));
        victim.SetAngle(180);
        victim.GiveBall(ground.Ball);
        ground.PlayUntil(() => false, 1);
        tackler.SetTackleTarget(victim);
        tackler.FinishTackling(slide: false);
        Assert.False(victim.HasBall);
        ground.PlayUntil(() => !ground.Ball.IsMoving, 3);
        Assert.InRange(Vector3.Distance(ground.Ball.Position, tackler.Position), 0, 10);
    }

    [Fact]
    public void A_pass_leaves_during_the_kick_animation_and_reaches_its_receiver()
    {
        SoccerPlayer passer = CreatePlayer(home, 2, default);
        SoccerPlayer receiver = CreatePlayer(home, 3, new(0, 0, 20));
        passer.GiveBall(ground.Ball);
        ground.PlayUntil(() => false, .2f);
        passer.PassBall(receiver, false, default);
        Assert.True(passer is { IsLocked: true, HasBall: true, State: PlayerState.Passing } && receiver.IsPasee);
        Assert.InRange(ground.PlayUntil(() => !passer.HasBall, 2), .1f, .6f);
        Assert.Equal(PlayerState.Idle, passer.State);
        Assert.InRange(Vector3.Distance(ground.Ball.Target, receiver.Position.WithY(ground.Ball.Target.Y)), 0, 6);
        ground.PlayUntil(() => receiver.HasBall, 4);
        Assert.True(receiver.HasBall);
        ground.RunFrame();
        Assert.False(receiver.IsPasee);
    }

    /// <summary>Team-mates leave a loose ball to the player who counts as receiver.</summary>
    [Fact]
    public void A_player_who_passes_on_at_once_no_longer_counts_as_receiver()
    {
        var receiver = CreatePlayer(home, 3, default);
        ground.Ball.OwnerChanged += owner =>
        {
            if (owner == receiver)
            {
                receiver.PassBall(new Vector3(0, 0, 30));
            }
        };
        receiver.SetIsPasee();
        receiver.GiveBall(ground.Ball);
        ground.PlayUntil(() => !receiver.HasBall, 2);
        Assert.True(ground.Ball.IsMoving && !receiver.IsPasee);
    }

    [Fact]
    public void A_receiver_goes_after_a_pass_that_bounces_past_him()
    {
        var receiver = CreatePlayer(home, 2, new(20, 0, 6));
        ground.PlaceBall(default);
        ground.Ball.PassTo(new(20, 0, 0), .85f, isThrow: false, updateMarker: false, updateStats: false);
        receiver.Controller.LockOnBall(true);
        ground.PlayUntil(() => receiver.HasBall, 4);
        Assert.True(receiver.HasBall);
    }

    [Fact]
    public void A_player_sprinting_to_a_pass_slows_down_only_with_the_ball()
    {
        var receiver = CreatePlayer(home, 2, default);
        ground.PlaceBall(new(50, 0, 0));
        receiver.MovePlayerTo(ground.Ball.Position, allowSprint: true);
        receiver.Controller.LockOnBall(true);
        float before = 0;
        float now = 0;
        ground.PlayUntil(
            () =>
            {
                receiver.Controller.UpdateSprint(true);
                (before, now) = (now, receiver.Controller.Speed);
                return receiver.HasBall || now < before;
            },
            6
        );
        Assert.True(
            receiver.HasBall,
            $"the receiver slows down {Vector3.Distance(receiver.Position, ground.Ball.Position)} units before the ball"
        );
    }

    [Fact]
    public void A_player_takes_a_ball_at_his_feet_as_soon_as_the_game_allows_it()
    {
        var player = CreatePlayer(home, 2, default);
        ground.PlaceBall(new(1.2f, 0, 0));
        ground.Ball.Lock(null);
        ground.PlayUntil(() => player.HasBall, .5f);
        Assert.False(player.HasBall);
        ground.Ball.Unlock(null);
        ground.PlayUntil(() => player.HasBall, .5f);
        Assert.True(player.HasBall);
    }

    /// <summary>
    /// As long as a pass only rolls beside its receiver, it has no owner, and no opponent can win it with a tackle.
    /// </summary>
    [Fact]
    public void A_runner_gets_a_ball_that_rolls_along_with_him()
    {
        var player = CreatePlayer(home, 2, default);
        ground.PlaceBall(new(0, 0, 30));
        player.MovePlayerTo(new(80, 0, 0), allowSprint: false);
        ground.PlayUntil(() => false, 1);
        ground.PlaceBall(player.Position + new Vector3(1.2f, 0, 0));
        ground.Ball.PassTo(new(80, 0, 0), 1, isThrow: false, updateMarker: false, updateStats: false);
        ground.Ball.Get<RigidBody>()!.Velocity = new(PitchDimensions.RunningSpeed, 0, 0);
        Assert.InRange(ground.PlayUntil(() => player.HasBall, 2), .1f, .4f);
    }
}
