namespace Strikora.Tests.Match;

/// <summary>How accurately the user's shots follow the aim.</summary>
public sealed class ShotTests : IDisposable
{
    readonly RealMatch game = new RealMatch().Choose().Open().KickOff();
    readonly SoccerPlayer striker;
    readonly SoccerPlayer opponent;

    public ShotTests()
    {
        foreach (var other in game.Theirs.Players)
        {
            if (!other!.IsGoalkeeper)
            {
                other.SetPosition(new(-60, 0, 0), true);
                other.Object.SetActive(false);
            }
        }
        striker = game.Mine.GetPlayer(10)!;
        opponent = game.Theirs.GetPlayer(5)!;
        game.Frames(30); // the first pass has left the player's foot
        game.Mine.StopAllPlayers(force: true, includeGoalkeeper: false);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Seconds for which Shoot is held, whether an opponent is near, and the allowed range in degrees of the largest
    /// error among eight shots.
    /// </summary>
    [Theory]
    [InlineData(.4f, false, 0, .5f)]
    [InlineData(.4f, true, 2, 14)]
    [InlineData(.7f, false, 2, 16)]
    public void Nobody_misses_his_mark_but_in_haste_or_by_force(float seconds, bool isPressed, float least, float most)
    {
        float widest = 0;
        for (int i = 0; i < 8; i++)
        {
            striker.SetPosition(new(40, 0, 0), true);
            striker.SetAngle(90);
            striker.GiveBall(game.Ball);
            game.Frames(60);
            opponent.SetPosition(striker.Position + new Vector3(0, 0, isPressed ? 2 : 40), true);
            game.Hold("Shoot", (int)(seconds * 60));
            game.Await(() => !game.Ball.HasOwner, 2);
            float off = Maths.Angle(game.Ball.Get<RigidBody>()!.Velocity.Flat(), Vector3.UnitX);
            widest = MathF.Max(widest, off);
        }
        Assert.InRange(widest, least, most);
    }

    /// <summary>
    /// The keeper has come out towards the passer. The shooter has the goal in front, beside or behind.
    /// </summary>
    [Theory, InlineData(0), InlineData(90), InlineData(180), InlineData(270)]
    public void A_first_time_shot_before_the_goal_goes_where_the_keeper_is_not(float facing)
    {
        game.Theirs.Brankar!.SetPosition(new(90, 0, -16), true);
        game.Mine.GetPlayer(9)!.GiveBall(game.Ball);
        game.Mine.GetPlayer(9)!.GiveBall(null);
        striker.SetPosition(new(78, 0, 4), true);
        striker.SetAngle(facing);
        game.Match.SwitchControlledPlayer(striker, ignoreTimer: true, force: true);
        game.Ball.PenaltyShoot(new(0, 80), 1, false); // kicks the ball high into the air
        game.Frames(12);
        game.Player.Strike(Key.K);
        game.Frames(6);
        striker.GiveBall(game.Ball);
        game.Await(() => !game.Ball.HasOwner, 2);
        var way = game.Ball.Get<RigidBody>()!.Velocity;
        float entry = game.Ball.Position.Z + (way.Z / way.X * (Sheet.HalfLength - game.Ball.Position.X));
        Assert.True(way.X > 0 && entry is > 2 and < 18, $"The ball flies {way}, past the line at {entry}.");
    }
}
