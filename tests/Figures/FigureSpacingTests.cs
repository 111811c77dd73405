namespace Strikora.Tests.Figures;

/// <summary>The rules let players run through each other, but they are drawn beside each other.</summary>
public sealed class FigureSpacingTests : IDisposable
{
    readonly RealMatch game = new();
    readonly OverlapCounter overlapCounter = new();

    public void Dispose() => game.Dispose();

    void PlayAndWatch(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            game.RunFrames();
            overlapCounter.CheckFrame(game.UserTeam.Players.Concat(game.OpponentTeam.Players));
        }
    }

    [Fact]
    public void Two_players_are_hardly_ever_drawn_in_the_same_place()
    {
        GameRandom.Seed(5);
        game.ChooseMatch().Open().KickOff();
        PlayAndWatch(40 * 60);
        MatchSituations.CauseCorner(game.Match, game.OpponentTeam, isAtUpperLine: true);
        PlayAndWatch(15 * 60);
        Assert.InRange(100f * overlapCounter.FramesWithOverlap / overlapCounter.FrameCount, 0, .3f);
    }

    [Fact]
    public void A_dribbler_is_drawn_at_the_ball_and_a_sliding_opponent_beside_him()
    {
        game.ChooseMatch().Open().KickOff();
        var carrier = (SoccerPlayer)game.Ball.Owner!;
        var slider = game.OpponentTeam.GetPlayer(3)!;
        slider.SetPosition(carrier.Position + carrier.Transform.Right * 2, useDefaultY: true);
        slider.SetAngle(carrier.Transform.Angles.Y - 90);
        slider.TacklePlayer(slide: true);
        for (int frame = 0; frame < 120; frame++)
        {
            PlayAndWatch(1);
            if (carrier.HasBall)
            {
                Assert.InRange((carrier.look!.Transform.Position - carrier.Position).Flat().Length(), 0, .01f);
            }
        }
        Assert.Equal(0, overlapCounter.FramesWithOverlap);
    }

    [Fact]
    public void Before_a_match_nobody_is_drawn_in_the_walls_of_the_tunnel()
    {
        const float mouthZ = PitchDimensions.HalfWidth + 5;
        const float centreX = -12;
        const float roomOnEachSide = 3.5f; // without the width of a body

        game.ChooseMatch().Open();
        SoccerPlayer[] players =
        [
            .. game.UserTeam.Players.Concat(game.OpponentTeam.Players).Where(player => !player!.IsGoalkeeper)!,
        ];
        for (int frame = 0; frame < 5 * 60; frame++)
        {
            game.RunFrames();
            foreach (var place in players.Select(player => player.look!.Transform.Position).Where(at => at.Z > mouthZ))
            {
                Assert.InRange(place.X, centreX - roomOnEachSide, centreX + roomOnEachSide);
            }
        }
        Assert.All(players, player => Assert.InRange(player.Position.Z, -mouthZ, mouthZ)); // all have come out
    }
}
