using Engine.Animation;
using Strikora.Content;

namespace Strikora.Tests.Figures;

/// <summary>
/// When a player gets the ball, the rules put it at his feet at once, but the drawn ball takes time to get there.
/// </summary>
public sealed class FirstTouchTests : IDisposable
{
    const float FrameSeconds = 1 / 60f;

    /// <summary>The visible ball seems to jump if it moves farther than this distance in units within one frame.</summary>
    const float MinJumpDistance = 1;

    readonly TestPitch ground = new();
    readonly SoccerPlayer player;
    readonly Transform visibleBall;

    public FirstTouchTests()
    {
        ground.PlaceBall(new(0, 0, 40));
        var team = new SceneObject("team").Add<Strikora.Match.Team>();
        team.Setup(1, TeamSide.Home, FieldSide.Left);
        player = PlayerTemplates.FieldPlayer.Create<SoccerPlayer>(team.Transform);
        player.SetupDataPratcise(team, 9);
        player.SetPosition(default, true);
        ground.RunFrame();
        visibleBall = World.Find<VisibleBall>()!.Transform;
    }

    public void Dispose() => ground.Dispose();

    /// <summary>Passes the ball to the player from the front, so that it arrives at this height in units.</summary>
    void ServeBall(float height)
    {
        const float from = 20;
        const float pace = 25;
        float seconds = from / pace;
        ground.Ball.SetPosition(new(0, 1, from), useDefaultY: false);
        ground.Ball.PassTo(default, 1, isThrow: false, updateMarker: false, updateStats: false);
        ground.RunFrame();
        ground.Ball.Get<RigidBody>()!.Velocity = new(
            0,
            (height - 1) / seconds - Physics.Gravity.Y / 2 * seconds,
            -pace
        );
    }

    /// <summary>Distance in units from the surface of the visible ball to a joint of the player.</summary>
    float DistanceToJoint(string joint) =>
        Vector3.Distance(OverlapCounter.JointPosition(player, joint), visibleBall.Position)
        - PitchDimensions.VisibleBallRadius;

    [Theory]
    [InlineData(5.7f, "chest"), InlineData(6.3f, "head"), InlineData(7.5f, "head")]
    public void A_high_ball_touches_chest_or_head_and_drops_to_the_player_s_feet(float height, string bone)
    {
        const float nearBone = 1; // distance in units from a joint at which the ball touches the chest or forehead
        ServeBall(height);
        float least = float.PositiveInfinity;
        int had = 0;
        for (int i = 0; i < 120; i++)
        {
            var before = visibleBall.Position;
            ground.RunFrame();
            Assert.InRange(Vector3.Distance(before, visibleBall.Position), 0, MinJumpDistance);
            had += player.HasBall ? 1 : 0;
            least = had > 0 ? MathF.Min(least, DistanceToJoint(bone)) : least;
            if (had == 4)
            {
                Assert.InRange(ground.Ball.Position.Y, 0, 4);
            }
        }
        Assert.InRange(least, 0, nearBone);
        Assert.True(had * FrameSeconds > .6f, "The player didn't get the ball.");
        Assert.InRange(visibleBall.Position.Y, 0, 1);
        Assert.InRange(Vector3.Distance(visibleBall.Position, ground.Ball.Position), 0, .2f);
    }

    [Fact]
    public void A_flying_ball_that_is_put_on_the_ground_falls_visibly()
    {
        ServeBall(12);
        for (int i = 0; i < 20; i++)
        {
            ground.RunFrame();
        }
        float height = visibleBall.Position.Y;
        Assert.InRange(height, 5, 12);
        ground.Ball.Stop();
        ground.Ball.SetPosition(ground.Ball.Position, useDefaultY: true);
        for (int i = 0; i < 40; i++)
        {
            ground.RunFrame();
            Assert.InRange(height - visibleBall.Position.Y, 0, MinJumpDistance);
            height = visibleBall.Position.Y;
        }
        Assert.InRange(height, 0, 1);
    }

    [Fact]
    public void A_player_who_is_put_elsewhere_faces_the_new_direction_at_once()
    {
        player.SetPosition(new(5, 0, 5), useDefaultY: true);
        player.SetAngle(180);
        Assert.Equal(0, Maths.DeltaAngle(180, player.Get<Animator>()!.Heading), .1f);
    }
}

public sealed class VisibleBallTests : IDisposable
{
    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_ball_soon_shows_at_the_feet_of_its_new_owner()
    {
        const float near = .5f;
        const int maxFramesApart = 40; // maximum number of frames for which the visible ball may be elsewhere
        GameRandom.Seed(4);
        game.ChooseMatch().Open().KickOff();
        var seen = World.Find<VisibleBall>()!.Transform;
        int apart = 0;
        for (int i = 0; i < 60 * 60; i++)
        {
            game.RunFrames();
            bool isApart = Vector3.Distance(seen.Position, game.Ball.Position) > near;
            apart = isApart && game.Ball.HasOwner ? apart + 1 : 0;
            Assert.InRange(apart, 0, maxFramesApart);
        }
    }
}
