/*
 * Runs an unattended match in the kickabout scene with a fixed seed and frame length, so that its
 * course can be repeated and measured. StartMatch resets the shared world, clock and random
 * numbers, loads the scene and waits until the match has started. One test compares the final
 * positions of several runs, and the other gathers figures on passing and crowding over a longer
 * match. Dispose clears the shared state again.
 */
namespace Strikora.Tests.Match;

/// <summary>Matches between two teams that the computer plays.</summary>
public class KickaboutTests : IDisposable
{
    const float FrameSeconds = 1 / 60f;

    public void Dispose()
    {
        BackgroundWork.FinishesInNextFrame = false;
        World.Clear();
    }

    static Kickabout StartMatch(int seed)
    {
        World.Clear();
        Time.Reset();
        // Seeded before the scene loads, so that any random choices made during loading follow the
        // seed too.
        GameRandom.Seed(seed);
        BackgroundWork.FinishesInNextFrame = true;
        DevelopmentScenes.Load("kickabout");
        Kickabout? yard = null;
        Waiting.Until(() => (yard ??= World.Find<Kickabout>()) is { HasStarted: true });
        return yard!;
    }

    [Fact]
    public void The_same_seed_plays_the_same_match()
    {
        static Vector3[] Play(int seed)
        {
            var match = StartMatch(seed).match;
            for (int i = 0; i < 900; i++)
            {
                World.RunFrame(FrameSeconds);
            }
            // The positions are compared without tolerance, so the smallest drift in 15 seconds of
            // play (900 frames) fails the test.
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

    [Fact]
    public void Computer_players_pass_the_ball_and_do_not_crowd_around_it()
    {
        var yard = StartMatch(3);
        var ball = Ball.Instance!;
        int passes = 0;
        int arrived = 0;
        int playersNearBall = 0;
        int crowdedSamples = 0;
        int samples = 0;
        double secondsInPlace = 0;
        double longestRest = 0;
        Vector3 place = default;
        SoccerPlayer? passer = null;
        ball.OwnerChanged += owner =>
        {
            if (owner is null)
            {
                // A loose ball counts as a pass only if its last owner was in the passing state;
                // otherwise passer is cleared, and the next owner adds nothing.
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
            World.RunFrame(FrameSeconds);
            // The rest time restarts only when the ball gets more than 12 units from the
            // remembered place, so rolling to and fro nearby still counts as resting.
            if (Vector3.Distance(ball.Position, place) > 12)
            {
                place = ball.Position;
                secondsInPlace = 0;
            }
            longestRest = Math.Max(longestRest, secondsInPlace += FrameSeconds);
            if (i % 10 != 0)
            {
                continue;
            }
            samples++;
            int round = yard
                .match.teamA.Players.Concat(yard.match.teamB.Players)
                .Count(p => !p!.IsGoalkeeper && Vector3.Distance(p.Position, ball.Position) < 8);
            playersNearBall += round;
            if (round >= 5)
            {
                crowdedSamples++;
            }
        }
        Assert.InRange(longestRest, 0, 15);
        Assert.InRange(passes, 15, 80);
        Assert.InRange(arrived, passes * .4, passes);
        // Halved to give the average for one team.
        Assert.InRange(playersNearBall / 2.0 / samples, .3, 3);
        // 7200 frames give 720 samples, and whole-number division allows 7 of them to be crowded.
        Assert.InRange(crowdedSamples, 0, samples / 100);
    }
}
