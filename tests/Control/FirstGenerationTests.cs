using Engine.Animation;
using Strikora.Content;

namespace Strikora.Tests.Control;

public sealed class FirstGenerationTests : IDisposable
{
    const int SeedOfASave = 3;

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

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_keeper_with_the_ball_finishes_a_sharp_turn_and_runs_on(bool inHands)
    {
        var keeper = Create<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        keeper.GiveBall(Ball.Instance, inHands);
        for (int frame = 0; frame < 120; frame++)
        {
            keeper.Controller.MovePlayerTo(Vector3.UnitZ, allowSprint: false, isDirection: true);
            game.Frames();
        }
        Assert.InRange(keeper.Position.Z, -30, -4);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    [InlineData(1.5f, 1)]
    [InlineData(1.5f, -1)]
    public void A_keeper_who_steps_one_way_still_dives_to_a_shot_on_the_other_side(float delay, int side)
    {
        var keeper = Create<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        keeper.Transform.Rotation = Maths.Yaw(90);
        var controller = keeper.Get<BrankarController>()!;
        controller.MovePlayerTo(new(0, 0, -20 * side), allowSprint: false, isDirection: false);
        game.Frames(5);
        Chance.Seed(SeedOfASave);
        controller.SetFocusPoint(new(0, 1, 8 * side), delay, isGoal: true, cezBranu: true);
        game.Await(() => MathF.Abs(keeper.Position.Z) > 5, limit: 3);
        Assert.Equal(side, MathF.Sign(keeper.Position.Z));
    }

    [Fact]
    public void A_kick_that_cuts_a_catch_short_keeps_the_keeper_locked_and_out_of_his_own_way()
    {
        var keeper = Create<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        var controller = keeper.Get<BrankarController>()!;
        keeper.GiveBall(Ball.Instance, toHands: true);
        controller.GrabBall(y: 3);
        game.Seconds(.3f);
        keeper.ShootBall(new(0, Sheet.BallRadius, 40), fromGround: false);
        game.Seconds(.4f);
        Assert.True(controller is { IsLocked: true, InputBlocked: true, defaultCollider.Enabled: false });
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

    [Fact]
    public void A_lone_goalkeeper_can_be_given_a_team_and_a_person()
    {
        var keeper = Create<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        var team = new SceneObject("team").Add<Strikora.Match.Team>();
        var person = Database.Players.GetPlayerByTeamId(17, 1)!;
        keeper.SetPlayerData(team, playerNumber: 0, person);
        keeper.Stop(force: true);
        Assert.Equal((team, person.PlayerId), (keeper.ParentTeam, keeper.ID));
    }
}
