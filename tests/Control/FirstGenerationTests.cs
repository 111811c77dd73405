using Engine.Animation;
using Strikora.Content;

namespace Strikora.Tests.Control;

public sealed class FirstGenerationTests : IDisposable
{
    readonly GameDriver game = new(InputMeans.Keys);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_user_steers_and_his_goal_kick_puts_the_ball_back_into_play()
    {
        FirstGenerationTemplates.UseInMatches();
        game.OpenMatch();
        game.KickOff();
        game.Seconds(1.5f);
        var player = game.Match.ControlledPlayer!;
        Assert.IsType<PlayerController>(player.Controller);
        float before = player.Position.Z;
        game.Player.Stick(0, 1);
        game.Seconds(1.5f);
        game.Player.Stick(0, 0);
        Assert.True(player.Position.Z > before + 4);

        Moments.GoalKick(game.Match, player.ParentTeam);
        game.Await(() => game.Match.State == GameState.BrankarKickIn);
        game.Seconds(2);
        game.Player.Press("Shoot");
        game.Seconds(.4f);
        game.Player.Release("Shoot");
        game.Await(() => game.Match.IsPlaying && MathF.Abs(Ball.Instance!.Position.X) < 80);
    }

    [Theory]
    [InlineData(88, "dribble")]
    [InlineData(100, "otocka 90")]
    [InlineData(-100, "otocka 90")]
    [InlineData(178, "otocka 135")]
    [InlineData(180, "otocka 180")]
    public void A_sharp_change_of_direction_with_the_ball_is_played_as_a_turn(float angle, string state)
    {
        var player = Create<SoccerPlayer>(FirstGenerationTemplates.FieldPlayer);
        player.GiveBall(Ball.Instance);
        player.Controller.MovePlayerTo(
            -Vector3.Transform(Vector3.UnitZ, Maths.Yaw(angle)),
            allowSprint: false,
            isDirection: true
        );
        game.Frames(3);
        Assert.Equal(state, player.Get<Animator>()!.Seen(0).Name);
        game.Seconds(.7f);
        Assert.InRange(MathF.Abs(Maths.DeltaAngle(player.Transform.Angles.Y, angle)), 0, 45);
    }

    [Fact]
    public void A_lone_keeper_punts_when_his_clip_gets_there()
    {
        var keeper = Create<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        keeper.GiveBall(Ball.Instance, toHands: true);
        keeper.ShootBall(new(0, Sheet.BallRadius, 40), fromGround: false);
        game.Seconds(.5f);
        Assert.True(keeper.HasBall);
        game.Await(() => Ball.Instance!.Position.Z > 25 && !keeper.IsLocked, limit: 4);
    }

    T Create<T>(Template template)
        where T : BallOwner
    {
        FigureYard.Surroundings();
        BallTemplate.Template.Create(position: new(30, Sheet.BallRadius, 0));
        var player = template.Create<T>();
        game.Frames(2);
        return player;
    }
}
