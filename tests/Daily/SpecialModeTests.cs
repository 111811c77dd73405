namespace Strikora.Tests.Daily;

/// <summary>Compares each special mode with a classic match in which the same buttons are pressed.</summary>
public class SpecialModeTests
{
    [Fact]
    public void Fast_players_run_further()
    {
        static float Run(RealMatch game)
        {
            var striker = game.Match.ControlledPlayer!;
            float start = striker.Position.X;
            game.Player.Stick(1, 0);
            game.Frames(90);
            return striker.Position.X - start;
        }
        Assert.InRange(Measure(SpecialMode.FastPlayers, Run) / Measure(SpecialMode.None, Run), 1.5f, 2.5f);
    }

    [Fact]
    public void Without_keepers_nobody_is_seen_in_the_goal() =>
        Assert.Equal((true, false), (Measure(SpecialMode.None, HasKeeper), Measure(SpecialMode.NoGoalies, HasKeeper)));

    [Fact]
    public void A_bouncy_ball_comes_up_higher()
    {
        static float Bounce(RealMatch game)
        {
            game.Ball.Owner!.GiveBall(null);
            game.Ball.PenaltyShoot(new(0, 60), 1, false);
            game.Await(() => game.Ball.Position.Y > 3, seconds: 3);
            game.Await(() => game.Ball.Position.Y < 1, seconds: 8);
            return Highest(game);
        }
        Assert.InRange(Measure(SpecialMode.BouncyBall, Bounce) / Measure(SpecialMode.None, Bounce), 1.5f, 20);
    }

    [Fact]
    public void A_mere_tap_shoots_with_full_power_or_with_any()
    {
        static float[] Shots(RealMatch game) => [.. Enumerable.Range(0, 5).Select(_ => Shot(game))];
        float[] classic = Measure(SpecialMode.None, Shots);
        float[] full = Measure(SpecialMode.MaxPower, Shots);
        float[] wild = Measure(SpecialMode.RandomPower, Shots);

        Assert.InRange(full.Min() / classic.Max(), 1.2f, 10);
        Assert.True(wild.Max() - wild.Min() > 2 * (classic.Max() - classic.Min()));
    }

    static bool HasKeeper(RealMatch game) => game.Theirs.Brankar?.look is { IsActiveAndEnabled: true };

    /// <summary>Shoots and returns the speed of the ball in units per frame.</summary>
    static float Shot(RealMatch game)
    {
        GiveBallToStriker(game);
        game.Frames(20); // right after the player wins the ball, the game takes a press for a late tackle
        game.Hold("Shoot", 3);
        game.Await(() => !game.Ball.HasOwner, seconds: 3);
        game.Frames(2);
        var from = game.Ball.Position;
        game.Frames(4);
        float speed = Vector3.Distance(from, game.Ball.Position) / 4;
        game.Frames(40);
        return speed;
    }

    static float Highest(RealMatch game)
    {
        float highest = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            game.Frames();
            highest = Math.Max(highest, game.Ball.Position.Y);
        }
        return highest;
    }

    static T Measure<T>(SpecialMode mode, Func<RealMatch, T> measure)
    {
        using var game = new RealMatch().Choose(info => info.SetGameParams(1, 1, 5, mode)).Open().KickOff();
        foreach (var opponent in game.Theirs.Players.Where(player => player is { IsGoalkeeper: false }))
        {
            opponent!.Object.SetActive(false);
        }
        game.Frames(30);
        GiveBallToStriker(game);
        return measure(game);
    }

    static void GiveBallToStriker(RealMatch game)
    {
        var striker = game.Mine.GetPlayer(10)!;
        game.Mine.StopAllPlayers(force: true, includeGoalkeeper: false);
        striker.SetPosition(new(-30, 0, 0), true);
        striker.SetAngle(90);
        striker.GiveBall(game.Ball);
        game.Frames(10);
    }
}
