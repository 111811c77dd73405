using Engine.Animation;

namespace Strikora.Tests;

public sealed class DevelopmentSceneTests : IDisposable
{
    readonly GameDriver game = new();

    public static TheoryData<string> SceneNames => [.. DevelopmentScenes.Names];

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(SceneNames))]
    public void Every_scene_opens_without_an_error(string name) => Open(name);

    [Theory]
    [InlineData("stick to animator", Key.W)]
    [InlineData("test driver", Key.W)]
    [InlineData("locomotion prototype", Key.W)]
    [InlineData("locomotion prototype", Key.S)]
    [InlineData("forced movement", Key.PageUp)]
    [InlineData("curves", Key.D)]
    public void A_key_moves_the_figure(string scene, Key key)
    {
        Open(scene);
        var figure = World.Find<Animator>()!.Transform;
        game.Controls.Press(key);
        game.RunSeconds(2);
        Assert.InRange(figure.Position.Flat().Length(), 4, 100);
    }

    [Fact]
    public void A_key_shows_the_statistics_during_a_match()
    {
        Open("moments");
        game.WaitForMatch();
        game.KickOff();
        game.PressKey(Key.F2);
        game.RunSeconds(1);
        Assert.Equal("0", World.Find<GameStatsDebug>()!.homeShots.Text);
    }

    [Fact]
    public void The_path_prototype_fetches_the_ball_by_a_click_and_passes_it()
    {
        Open("path prototype");
        var player = World.Find<RaycastingScript>()!;
        var above = global::Engine.Drawing.Camera.Main!.WorldToScreen(player.ball.Transform.Position);
        game.Controls.Tap(new(above.X, above.Y));
        game.WaitUntil(() => player.ball.Transform.Parent == player.BallTransform, timeoutSeconds: 3);
        game.PressKey(Key.Space);
        game.WaitUntil(() => player.ball.Transform.Position.Z > 16, timeoutSeconds: 3);
    }

    [Fact]
    public void The_steering_test_bed_waits_for_space_and_then_carries_the_ball_forward()
    {
        Open("steering");
        var ball = World.Find<AiTestBall>()!.Transform;
        Assert.Equal(10, ball.Position.X);
        game.PressKey(Key.Space);
        game.WaitUntil(() => ball.Position.X < -50);
    }

    [Fact]
    public void The_inspection_panel_follows_the_controlled_player_and_its_button_makes_the_player_stumble()
    {
        Open("inspect");
        game.WaitForMatch();
        game.KickOff();
        game.WaitFor("Field player");
        game.RunSeconds(1);
        var figure = game.Match.ControlledPlayer!.Get<Animator>()!;
        game.Press("Stagger");
        Assert.Equal("stagger", figure.Seen(FigureLayer.WithoutBall).Name);
    }

    void Open(string name)
    {
        Assert.True(DevelopmentScenes.Load(name));
        game.RunSeconds(.5f);
    }
}
