namespace Strikora.Tests.Figures;

/// <summary>Players may run through each other. They are only drawn beside each other.</summary>
public sealed class ElbowRoomTests : IDisposable
{
    readonly RealMatch game = new();
    readonly Bodies bodies = new();

    public void Dispose() => game.Dispose();

    void Watch(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            game.Frames();
            bodies.Watch(game.Mine.Players.Concat(game.Theirs.Players));
        }
    }

    [Fact]
    public void Hardly_ever_are_two_players_drawn_in_one_place()
    {
        Chance.Seed(5);
        game.Choose().Open().KickOff();
        Watch(40 * 60);
        Moments.Corner(game.Match, game.Theirs, top: true);
        Watch(15 * 60);
        Assert.InRange(100f * bodies.Shared / bodies.Frames, 0, .3f);
    }

    [Fact]
    public void Whoever_runs_through_a_man_on_the_ground_is_drawn_beside_him_and_the_carrier_stays_with_the_ball()
    {
        game.Choose().Open().KickOff();
        var carrier = (SoccerPlayer)game.Ball.Owner!;
        var slider = game.Theirs.GetPlayer(3)!;
        slider.SetPosition(carrier.Position + carrier.Transform.Right * 2, useDefaultY: true);
        slider.SetAngle(carrier.Transform.Angles.Y - 90);
        slider.TacklePlayer(slide: true);
        for (int frame = 0; frame < 120; frame++)
        {
            Watch(1);
            if (carrier.HasBall)
            {
                Assert.InRange((carrier.look!.Transform.Position - carrier.Position).Flat().Length(), 0, .01f);
            }
        }
        Assert.Equal(0, bodies.Shared);
    }
}
