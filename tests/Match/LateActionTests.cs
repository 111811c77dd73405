namespace Strikora.Tests.Match;

/// <summary>
/// Kicks, throws and tackles take some time. Those that began before the whistle must not touch the ball after it.
/// </summary>
public sealed class LateActionTests : IDisposable
{
    /// <summary>
    /// Number of frames for which the test looks for late kicks. Any action takes less time, and the computer's throw-in
    /// comes later.
    /// </summary>
    const int FramesAfterWhistle = 100;

    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The whistle comes 0, 7, 14 and more frames after a player near the goal line has begun an action.</summary>
    [Theory]
    [InlineData("corner"), InlineData("goal kick"), InlineData("throw-in"), InlineData("goal"), InlineData("half-time")]
    public void An_action_begun_before_the_whistle_does_not_kick_the_ball_after_it(string whistle)
    {
        var late = new List<string>();
        game.ChooseMatch().Open().KickOff();
        foreach (string action in new[] { "shot", "pass", "slide", "punt", "throw" })
        {
            for (int frames = 0; ; frames += 7)
            {
                var carrier = BeginAction(action);
                game.RunFrames(frames);
                if (game.Ball.Owner != carrier)
                {
                    Assert.True(frames > 0);
                    break;
                }
                BlowWhistle(whistle, carrier);
                if (CountLateKicks() > 0)
                {
                    late.Add($"{action} after {frames} frames");
                }
            }
        }
        Assert.Empty(late);
    }

    /// <summary>
    /// The ball comes to rest elsewhere before the kick is taken, so the penalty already counts as missed.
    /// </summary>
    [Fact]
    public void A_penalty_that_already_counts_as_missed_is_not_taken()
    {
        game.ChooseMatch().Open().KickOff();
        game.EndMatch(0, 0);
        game.PressContinue();
        game.WaitUntil(() => game.Match.CanShootPenalty);
        game.Hold("Shoot", 15);
        game.Match.Shootout.BallStopped();
        Assert.Equal(0, CountLateKicks());
    }

    /// <summary>Lets a player begin an action, and returns the player who has the ball.</summary>
    SoccerPlayer BeginAction(string action)
    {
        game.Match.KickOff.RestartWithKickOff(game.UserTeam);
        game.RunFrames(40);
        game.Ball.Owner?.GiveBall(null);
        bool inHands = action is "punt" or "throw";
        var carrier = inHands ? game.OpponentTeam.Brankar! : game.OpponentTeam.GetPlayer(8)!;
        carrier.SetPosition(new(carrier.ParentTeam.FieldSide == FieldSide.Left ? -96 : 96, 0, 30), useDefaultY: true);
        carrier.GiveBall(game.Ball, toHands: inHands);
        game.RunFrames(2);
        switch (action)
        {
            case "slide":
                var tackler = game.UserTeam.GetPlayer(8)!;
                tackler.SetPosition(carrier.Position with { Z = 28 }, useDefaultY: true);
                tackler.TacklePlayer(slide: true);
                break;
            case "pass" or "throw":
                carrier.PassBall(game.OpponentTeam.GetPlayer(3), overridePassPosition: false, Vector3.Zero);
                break;
            default:
                carrier.ShootBall(Vector3.Zero);
                break;
        }
        return carrier;
    }

    void BlowWhistle(string whistle, SoccerPlayer carrier)
    {
        var match = game.Match;
        switch (whistle)
        {
            case "throw-in":
                match.ThrowIns.Aut(debug: false);
                break;
            case "goal":
                match.Goals.Goal(game.OpponentTeam, ownGoal: false);
                break;
            case "half-time":
                match.FullTime.UpdateCanGameFinish();
                break;
            default:
                var end = (whistle == "corner" ? game.OpponentTeam : game.UserTeam).Branka;
                match.SetPieces.BehindGoal(World.FindAll<BehindGoal>().First(zone => zone.Branka == end), carrier);
                break;
        }
    }

    int CountLateKicks()
    {
        int kicks = 0;
        PhysicsBallMovement.BallTrajectory += Count;
        game.RunFrames(FramesAfterWhistle);
        PhysicsBallMovement.BallTrajectory -= Count;
        return kicks;

        void Count(Vector3 from, Vector3 velocity, float angle, float power) => kicks++;
    }
}
