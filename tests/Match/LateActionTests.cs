namespace Strikora.Tests.Match;

/// <summary>Kicks, throws and tackles take their time. Once there was a whistle, they touch nothing any more.</summary>
public sealed class LateActionTests : IDisposable
{
    /// <summary>Longer than any action, and over before the computer throws in.</summary>
    const int Frames = 100;

    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    /// <summary>He has the ball before his own goal line, and the whistle comes so many frames after he began.</summary>
    [Theory]
    [InlineData("corner"), InlineData("goal kick"), InlineData("throw-in"), InlineData("goal"), InlineData("half-time")]
    public void What_began_before_the_whistle_touches_nothing_after_it(string whistle)
    {
        var late = new List<string>();
        game.Choose().Open().KickOff();
        foreach (string action in new[] { "shot", "pass", "slide", "punt", "throw" })
        {
            for (int frames = 0; ; frames += 7)
            {
                var carrier = Begin(action);
                game.Frames(frames);
                if (game.Ball.Owner != carrier)
                {
                    Assert.True(frames > 0);
                    break;
                }
                Blow(whistle, carrier);
                if (CountKicks() > 0)
                {
                    late.Add($"{action} after {frames} frames");
                }
            }
        }
        Assert.Empty(late);
    }

    /// <summary>The ball has come to rest somewhere else, so that the kick has failed before it was taken.</summary>
    [Fact]
    public void Nobody_takes_a_penalty_that_has_failed()
    {
        game.Choose().Open().KickOff();
        game.EndWith(0, 0);
        game.Continue();
        game.Await(() => game.Match.CanShootPenalty);
        game.Hold("Shoot", 15);
        game.Match.Shootout.BallStopped();
        Assert.Equal(0, CountKicks());
    }

    /// <summary>Returns whoever has the ball.</summary>
    SoccerPlayer Begin(string action)
    {
        game.Match.KickOff.RestartInTheMiddle(game.Mine);
        game.Frames(40);
        game.Ball.Owner?.GiveBall(null);
        bool inHands = action is "punt" or "throw";
        var carrier = inHands ? game.Theirs.Brankar! : game.Theirs.GetPlayer(8)!;
        carrier.SetPosition(new(carrier.ParentTeam.FieldSide == FieldSide.Left ? -96 : 96, 0, 30), useDefaultY: true);
        carrier.GiveBall(game.Ball, toHands: inHands);
        game.Frames(2);
        switch (action)
        {
            case "slide":
                var tackler = game.Mine.GetPlayer(8)!;
                tackler.SetPosition(carrier.Position with { Z = 28 }, useDefaultY: true);
                tackler.TacklePlayer(slide: true);
                break;
            case "pass" or "throw":
                carrier.PassBall(game.Theirs.GetPlayer(3), overridePassPosition: false, Vector3.Zero);
                break;
            default:
                carrier.ShootBall(Vector3.Zero);
                break;
        }
        return carrier;
    }

    void Blow(string whistle, SoccerPlayer carrier)
    {
        var match = game.Match;
        switch (whistle)
        {
            case "throw-in":
                match.ThrowIns.Aut(debug: false);
                break;
            case "goal":
                match.Goals.Goal(game.Theirs, ownGoal: false);
                break;
            case "half-time":
                match.FullTime.UpdateCanGameFinish();
                break;
            default:
                var end = (whistle == "corner" ? game.Theirs : game.Mine).Branka;
                match.SetPieces.BehindGoal(World.FindAll<BehindGoal>().First(zone => zone.Branka == end), carrier);
                break;
        }
    }

    int CountKicks()
    {
        int kicks = 0;
        PhysicsBallMovement.BallTrajectory += Count;
        game.Frames(Frames);
        PhysicsBallMovement.BallTrajectory -= Count;
        return kicks;

        void Count(Vector3 from, Vector3 velocity, float angle, float power) => kicks++;
    }
}
