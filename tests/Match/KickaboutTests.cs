namespace Strikora.Tests.Match;

/// <summary>Matches between two teams that the computer plays.</summary>
public class KickaboutTests : IDisposable
{
    const float Frame = 1 / 60f;

    public void Dispose()
    {
        BackgroundWork.EndsAtOnce = false;
        World.Clear();
    }

    static Kickabout Begin(int seed)
    {
        World.Clear();
        Time.Reset();
        Chance.Seed(seed);
        BackgroundWork.EndsAtOnce = true;
        DevelopmentScenes.Load("kickabout");
        Kickabout? yard = null;
        Waiting.For(() => (yard ??= World.Find<Kickabout>()) is { IsOn: true });
        return yard!;
    }

    [Fact]
    public void The_same_seed_plays_the_same_match()
    {
        static Vector3[] Play(int seed)
        {
            var match = Begin(seed).match;
            for (int i = 0; i < 900; i++)
            {
                World.Frame(Frame);
            }
            return
            [
                .. match.teamA.Players.Concat(match.teamB.Players).Select(p => p!.Position),
                Ball.Instance!.Position,
            ];
        }
        var first = Play(5);
        Assert.Equal(first, Play(5));
        Assert.NotEqual(first, Play(6));
    }

    /// <summary>
    /// For two minutes the ball keeps moving, passes arrive, and the players don't crowd around the ball.
    /// </summary>
    [Fact]
    public void They_play_football()
    {
        var yard = Begin(3);
        var ball = Ball.Instance!;
        int passes = 0;
        int arrived = 0;
        int near = 0;
        int knots = 0;
        int looks = 0;
        double rest = 0;
        double longest = 0;
        Vector3 place = default;
        SoccerPlayer? passer = null;
        ball.OwnerChanged += owner =>
        {
            if (owner is null)
            {
                passer = ball.PreviousOwner is SoccerPlayer { State: PlayerState.Passing } p ? p : null;
            }
            else if (passer is not null)
            {
                passes++;
                if (owner.ParentTeam == passer.ParentTeam && owner != passer)
                {
                    arrived++;
                }
            }
        };
        for (int i = 0; i < 7200; i++)
        {
            World.Frame(Frame);
            if (Vector3.Distance(ball.Position, place) > 12)
            {
                place = ball.Position;
                rest = 0;
            }
            longest = Math.Max(longest, rest += Frame);
            if (i % 10 != 0)
            {
                continue;
            }
            looks++;
            int round = yard
                .match.teamA.Players.Concat(yard.match.teamB.Players)
                .Count(p => !p!.IsGoalkeeper && Vector3.Distance(p.Position, ball.Position) < 8);
            near += round;
            if (round >= 5)
            {
                knots++;
            }
        }
        Assert.InRange(longest, 0, 15);
        Assert.InRange(passes, 15, 80);
        Assert.InRange(arrived, passes * .4, passes);
        Assert.InRange(near / 2.0 / looks, .3, 3);
        Assert.InRange(knots, 0, looks / 100);
    }
}
