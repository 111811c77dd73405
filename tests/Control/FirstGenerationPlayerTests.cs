using Engine.Animation;
using Strikora.Content;

namespace Strikora.Tests.Control;

public sealed class FirstGenerationPlayerTests : IDisposable
{
    const int SeedWithWhichKeeperSaves = 3;

    readonly GameDriver game = new(InputDevice.Keys);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_user_can_run_and_take_a_goal_kick()
    {
        FirstGenerationTemplates.UseInEveryMatch();
        game.OpenMatch();
        game.KickOff();
        game.RunSeconds(1.5f);
        var player = game.Match.ControlledPlayer!;
        Assert.IsType<PlayerController>(player.Controller);
        float before = player.Position.Z;
        game.Controls.TiltStick(0, 1);
        game.RunSeconds(1.5f);
        game.Controls.TiltStick(0, 0);
        Assert.True(player.Position.Z > before + 4);

        MatchSituations.CauseGoalKick(game.Match, player.ParentTeam);
        game.WaitUntil(() => game.Match.State == GameState.BrankarKickIn);
        game.RunSeconds(2);
        game.Controls.Press("Shoot");
        game.RunSeconds(.4f);
        game.Controls.Release("Shoot");
        game.WaitUntil(() => game.Match.IsPlaying && MathF.Abs(Ball.Instance!.Position.X) < 80);
    }

    [Theory]
    [InlineData(88, "dribble")]
    [InlineData(100, "otocka 90")]
    [InlineData(-100, "otocka 90")]
    [InlineData(178, "otocka 135")]
    [InlineData(180, "otocka 180")]
    public void A_sharp_change_of_direction_with_the_ball_plays_a_turn_animation(float angle, string state)
    {
        var player = CreatePlayer<SoccerPlayer>(FirstGenerationTemplates.FieldPlayer);
        player.GiveBall(Ball.Instance);
        player.Controller.MovePlayerTo(
            -Vector3.Transform(Vector3.UnitZ, Maths.Yaw(angle)),
            allowSprint: false,
            isDirection: true
        );
        game.RunFrames(3);
        Assert.Equal(state, player.Get<Animator>()!.Seen(0).Name);
        game.RunSeconds(.7f);
        Assert.InRange(MathF.Abs(Maths.DeltaAngle(player.Transform.Angles.Y, angle)), 0, 45);
    }

    [Fact]
    public void A_player_who_has_just_set_off_turns_with_the_ball_as_fast_as_others()
    {
        var player = CreatePlayer<SoccerPlayer>(FirstGenerationTemplates.FieldPlayer);
        player.Controller.MovePlayerTo(-Vector3.UnitZ, allowSprint: false, isDirection: true);
        game.RunFrames(3);
        player.GiveBall(Ball.Instance);
        player.Controller.MovePlayerTo(Vector3.UnitZ, allowSprint: false, isDirection: true);
        game.RunSeconds(1);
        Assert.InRange(player.Position.Z, -20, -3);
    }

    [Fact]
    public void A_lone_keeper_holds_the_ball_until_his_foot_kicks_it()
    {
        var keeper = CreatePlayer<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        keeper.GiveBall(Ball.Instance, toHands: true);
        keeper.ShootBall(new(0, PitchDimensions.BallRadius, 40), fromGround: false);
        game.RunSeconds(.5f);
        Assert.True(keeper.HasBall);
        game.WaitUntil(() => Ball.Instance!.Position.Z > 25 && !keeper.IsLocked, timeoutSeconds: 4);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_keeper_with_the_ball_finishes_a_sharp_turn_and_runs_on(bool inHands)
    {
        var keeper = CreatePlayer<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        keeper.GiveBall(Ball.Instance, inHands);
        for (int frame = 0; frame < 120; frame++)
        {
            keeper.Controller.MovePlayerTo(Vector3.UnitZ, allowSprint: false, isDirection: true);
            game.RunFrames();
        }
        Assert.InRange(keeper.Position.Z, -30, -4);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    [InlineData(1.5f, 1)]
    [InlineData(1.5f, -1)]
    public void A_keeper_who_steps_to_one_side_still_dives_to_a_shot_on_the_other(float delay, int side)
    {
        var keeper = CreatePlayer<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        keeper.Transform.Rotation = Maths.Yaw(90);
        var controller = keeper.Get<BrankarController>()!;
        controller.MovePlayerTo(new(0, 0, -20 * side), allowSprint: false, isDirection: false);
        game.RunFrames(5);
        GameRandom.Seed(SeedWithWhichKeeperSaves);
        controller.SetFocusPoint(new(0, 1, 8 * side), delay, isGoal: true, cezBranu: true);
        game.WaitUntil(() => MathF.Abs(keeper.Position.Z) > 5, timeoutSeconds: 3);
        Assert.Equal(side, MathF.Sign(keeper.Position.Z));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_ball_is_on_the_grass_with_a_keeper_who_has_dived_for_it(bool atFeet)
    {
        var keeper = CreatePlayer<SoccerPlayer>(FirstGenerationTemplates.Goalkeeper);
        var dive = atFeet ? FirstGenerationParameters.DiveAtFeet : FirstGenerationParameters.DiveAlongGround;
        keeper.Get<Animator>()!.SetTrigger(dive);
        game.RunSeconds(.5f);
        keeper.GiveBall(Ball.Instance, toHands: true);
        game.RunSeconds(.1f);
        Assert.InRange(Ball.Instance!.Position.Y, 0, 1);
    }

    [Fact]
    public void A_keeper_who_has_turned_to_the_ball_does_not_dive_into_the_goal()
    {
        FirstGenerationTemplates.UseInEveryMatch();
        game.OpenMatch();
        game.KickOff();
        var keeper = game.Match.teamB.Brankar!;
        var stood = keeper.Position;
        keeper.SetAngle(keeper.Transform.Angles.Y + 30);
        GameRandom.Seed(SeedWithWhichKeeperSaves);
        var target = stood + new Vector3(0, 1, 8);
        keeper.Get<BrankarController>()!.SetFocusPoint(target, 0, isGoal: true, cezBranu: true);
        game.RunSeconds(.6f);
        Assert.Equal((stood.X, target.Z), (keeper.Position.X, MathF.Round(keeper.Position.Z)));
    }

    [Fact]
    public void A_kick_that_interrupts_a_catch_keeps_the_keeper_locked_and_his_collider_off()
    {
        var keeper = CreatePlayer<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        var controller = keeper.Get<BrankarController>()!;
        keeper.GiveBall(Ball.Instance, toHands: true);
        controller.GrabBall(y: 3);
        game.RunSeconds(.3f);
        keeper.ShootBall(new(0, PitchDimensions.BallRadius, 40), fromGround: false);
        game.RunSeconds(.4f);
        Assert.True(controller is { IsLocked: true, InputBlocked: true, defaultCollider.Enabled: false });
    }

    T CreatePlayer<T>(Template template)
        where T : BallOwner
    {
        FigureScene.AddSurroundings();
        BallTemplate.Template.Create(position: new(30, PitchDimensions.BallRadius, 0));
        var player = template.Create<T>();
        game.RunFrames(2);
        return player;
    }

    [Fact]
    public void A_lone_goalkeeper_can_be_given_a_team_and_a_footballer_s_data()
    {
        var keeper = CreatePlayer<Brankar>(FirstGenerationTemplates.LoneGoalkeeper);
        var team = new SceneObject("team").Add<Strikora.Match.Team>();
        var person = Database.Players.GetPlayerByTeamId(17, 1)!;
        keeper.SetPlayerData(team, playerNumber: 0, person);
        keeper.Stop(force: true);
        Assert.Equal((team, person.PlayerId), (keeper.ParentTeam, keeper.ID));
    }
}
