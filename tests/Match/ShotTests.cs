namespace Strikora.Tests.Match;

/// <summary>How accurately the user's shots follow the aim.</summary>
public sealed class ShotTests : IDisposable
{
    readonly RealMatch game = new RealMatch().ChooseMatch().Open().KickOff();
    readonly SoccerPlayer striker;
    readonly SoccerPlayer opponent;

    public ShotTests()
    {
        foreach (var other in game.OpponentTeam.Players)
        {
            if (!other!.IsGoalkeeper)
            {
                other.SetPosition(new(-60, 0, 0), true);
                other.Object.SetActive(false);
            }
        }
        striker = game.UserTeam.GetPlayer(10)!;
        opponent = game.OpponentTeam.GetPlayer(5)!;
        game.RunFrames(30); // waits until the ball has left the foot at the kick-off
        game.UserTeam.StopAllPlayers(force: true, includeGoalkeeper: false);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Seconds for which Shoot is held, whether an opponent is near, and the minimum and maximum in degrees by which the
    /// worst of eight shots may miss its aim.
    /// </summary>
    [Theory]
    [InlineData(.4f, false, 0, .5f)]
    [InlineData(.4f, true, 2, 14)]
    [InlineData(.7f, false, 2, 16)]
    public void Shots_miss_their_aim_only_under_pressure_or_at_high_power(
        float seconds,
        bool isOpponentNear,
        float minDegrees,
        float maxDegrees
    )
    {
        float widest = 0;
        for (int i = 0; i < 8; i++)
        {
            striker.SetPosition(new(40, 0, 0), true);
            striker.SetAngle(90);
            striker.GiveBall(game.Ball);
            game.RunFrames(60);
            opponent.SetPosition(striker.Position + new Vector3(0, 0, isOpponentNear ? 2 : 40), true);
            game.Hold("Shoot", (int)(seconds * 60));
            game.WaitUntil(() => !game.Ball.HasOwner, 2);
            float off = Maths.Angle(game.Ball.Get<RigidBody>()!.Velocity.Flat(), Vector3.UnitX);
            widest = MathF.Max(widest, off);
        }
        Assert.InRange(widest, minDegrees, maxDegrees);
    }

    /// <summary>The keeper has come out towards the passer. The shooter has the goal in front, beside or behind.</summary>
    [Theory, InlineData(0), InlineData(90), InlineData(180), InlineData(270)]
    public void A_first_time_shot_near_the_goal_avoids_the_keeper(float facing)
    {
        game.OpponentTeam.Brankar!.SetPosition(new(90, 0, -16), true);
        game.UserTeam.GetPlayer(9)!.GiveBall(game.Ball);
        game.UserTeam.GetPlayer(9)!.GiveBall(null);
        striker.SetPosition(new(78, 0, 4), true);
        striker.SetAngle(facing);
        game.Match.SwitchControlledPlayer(striker, ignoreTimer: true, force: true);
        game.Ball.PenaltyShoot(new(0, 80), 1, false); // kicks the ball high into the air
        game.RunFrames(12);
        game.Controls.PressAndRelease(Key.K);
        game.RunFrames(6);
        striker.GiveBall(game.Ball);
        game.WaitUntil(() => !game.Ball.HasOwner, 2);
        var way = game.Ball.Get<RigidBody>()!.Velocity;
        float entry = game.Ball.Position.Z + (way.Z / way.X * (PitchDimensions.HalfLength - game.Ball.Position.X));
        Assert.True(way.X > 0 && entry is > 2 and < 18, $"The ball flies {way}, past the line at {entry}.");
    }
}
