using Engine.Animation;
using Strikora.Content;

namespace Strikora.Tests.Figures;

/// <summary>
/// What is drawn when a player gets the ball. For the rules, the ball is at the player's feet at once.
/// </summary>
public sealed class FirstTouchTests : IDisposable
{
    const float Frame = 1 / 60f;

    /// <summary>Distance in units within a frame that would be a visible jump. No ball is that fast.</summary>
    const float Jump = 1;

    readonly Ground ground = new();
    readonly SoccerPlayer player;
    readonly Transform seen;

    public FirstTouchTests()
    {
        ground.Lay(new(0, 0, 40));
        var team = new SceneObject("team").Add<Strikora.Match.Team>();
        team.Setup(1, TeamSide.Home, FieldSide.Left);
        player = PlayerTemplates.FieldPlayer.Create<SoccerPlayer>(team.Transform);
        player.SetupDataPratcise(team, 9);
        player.SetPosition(default, true);
        ground.Step();
        seen = World.Find<BallLook>()!.Transform;
    }

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// Sends the player a ball from the front. Without air resistance, it would pass him at this height.
    /// </summary>
    void Serve(float height)
    {
        const float from = 20;
        const float pace = 25;
        float seconds = from / pace;
        ground.Ball.SetPosition(new(0, 1, from), useDefaultY: false);
        ground.Ball.PassTo(default, 1, isThrow: false, updateMarker: false, updateStats: false);
        ground.Step();
        ground.Ball.Get<RigidBody>()!.Velocity = new(
            0,
            (height - 1) / seconds - Physics.Gravity.Y / 2 * seconds,
            -pace
        );
    }

    /// <summary>Distance in units from the surface of the visible ball to a joint of the player.</summary>
    float Gap(string joint) => Vector3.Distance(Bodies.Joint(player, joint), seen.Position) - Sheet.BallDrawnRadius;

    [Theory]
    [InlineData(5.7f, "chest"), InlineData(6.3f, "head"), InlineData(7.5f, "head")]
    public void A_high_ball_meets_chest_or_head_and_falls_to_his_feet(float height, string bone)
    {
        const float nearBone = 1; // distance in units from the joints to the front of chest and forehead
        Serve(height);
        float least = float.PositiveInfinity;
        int had = 0;
        for (int i = 0; i < 120; i++)
        {
            var before = seen.Position;
            ground.Step();
            Assert.InRange(Vector3.Distance(before, seen.Position), 0, Jump);
            had += player.HasBall ? 1 : 0;
            least = had > 0 ? MathF.Min(least, Gap(bone)) : least;
            if (had == 4)
            {
                Assert.InRange(ground.Ball.Position.Y, 0, 4);
            }
        }
        Assert.InRange(least, 0, nearBone);
        Assert.True(had * Frame > .6f, "The player didn't get the ball.");
        Assert.InRange(seen.Position.Y, 0, 1);
        Assert.InRange(Vector3.Distance(seen.Position, ground.Ball.Position), 0, .2f);
    }

    [Fact]
    public void A_flying_ball_that_is_laid_down_falls()
    {
        Serve(12);
        for (int i = 0; i < 20; i++)
        {
            ground.Step();
        }
        float height = seen.Position.Y;
        Assert.InRange(height, 5, 12);
        ground.Ball.Stop();
        ground.Ball.SetPosition(ground.Ball.Position, useDefaultY: true);
        for (int i = 0; i < 40; i++)
        {
            ground.Step();
            Assert.InRange(height - seen.Position.Y, 0, Jump);
            height = seen.Position.Y;
        }
        Assert.InRange(height, 0, 1);
    }

    [Fact]
    public void Whoever_is_put_elsewhere_faces_his_new_way_at_once()
    {
        player.SetPosition(new(5, 0, 5), useDefaultY: true);
        player.SetAngle(180);
        Assert.Equal(0, Maths.DeltaAngle(180, player.Get<Animator>()!.Heading), .1f);
    }
}

/// <summary>During a minute of play, the visible ball is never away from the actual ball for long.</summary>
public sealed class SeenBallTests : IDisposable
{
    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_has_the_ball_is_soon_seen_with_it()
    {
        const float near = .5f;
        const int moment = 40; // most frames for which the two balls may be apart
        Chance.Seed(4);
        game.Choose().Open().KickOff();
        var seen = World.Find<BallLook>()!.Transform;
        int apart = 0;
        for (int i = 0; i < 60 * 60; i++)
        {
            game.Frames();
            bool isApart = Vector3.Distance(seen.Position, game.Ball.Position) > near;
            apart = isApart && game.Ball.HasOwner ? apart + 1 : 0;
            Assert.InRange(apart, 0, moment);
        }
    }
}
