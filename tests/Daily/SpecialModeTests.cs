namespace Strikora.Tests.Daily;

/// <summary>Compares each special mode with a classic match in which the same buttons are pressed.</summary>
public class SpecialModeTests
{
    [Fact]
    public void Players_run_faster_in_the_mode_for_fast_players()
    {
        static float Run(RealMatch game)
        {
            var striker = game.Match.ControlledPlayer!;
            float start = striker.Position.X;
            game.Controls.TiltStick(1, 0);
            game.RunFrames(90);
            return striker.Position.X - start;
        }
        Assert.InRange(MeasureInMode(SpecialMode.FastPlayers, Run) / MeasureInMode(SpecialMode.None, Run), 1.5f, 2.5f);
    }

    [Fact]
    public void No_goalkeeper_is_visible_in_the_mode_without_goalkeepers() =>
        Assert.Equal(
            (true, false),
            (MeasureInMode(SpecialMode.None, HasKeeper), MeasureInMode(SpecialMode.NoGoalies, HasKeeper))
        );

    [Fact]
    public void A_bouncy_ball_bounces_higher()
    {
        static float Bounce(RealMatch game)
        {
            game.Ball.Owner!.GiveBall(null);
            game.Ball.PenaltyShoot(new(0, 60), 1, false);
            game.WaitUntil(() => game.Ball.Position.Y > 3, timeoutSeconds: 3);
            game.WaitUntil(() => game.Ball.Position.Y < 1, timeoutSeconds: 8);
            return MeasureMaxBallHeight(game);
        }
        Assert.InRange(
            MeasureInMode(SpecialMode.BouncyBall, Bounce) / MeasureInMode(SpecialMode.None, Bounce),
            1.5f,
            20
        );
    }

    [Fact]
    public void Short_taps_shoot_with_full_or_random_power_in_the_modes_for_shot_power()
    {
        static float[] Shots(RealMatch game) => [.. Enumerable.Range(0, 5).Select(_ => MeasureShotSpeed(game))];
        float[] classic = MeasureInMode(SpecialMode.None, Shots);
        float[] full = MeasureInMode(SpecialMode.MaxPower, Shots);
        float[] wild = MeasureInMode(SpecialMode.RandomPower, Shots);

        Assert.InRange(full.Min() / classic.Max(), 1.2f, 10);
        Assert.True(wild.Max() - wild.Min() > 2 * (classic.Max() - classic.Min()));
    }

    static bool HasKeeper(RealMatch game) => game.OpponentTeam.Brankar?.look is { IsActiveAndEnabled: true };

    /// <summary>Shoots and returns the speed of the ball in units per frame.</summary>
    static float MeasureShotSpeed(RealMatch game)
    {
        GiveBallToStriker(game);
        game.RunFrames(20); // waits, because a press right after the player wins the ball counts as a late tackle
        game.Hold("Shoot", 3);
        game.WaitUntil(() => !game.Ball.HasOwner, timeoutSeconds: 3);
        game.RunFrames(2);
        var from = game.Ball.Position;
        game.RunFrames(4);
        float speed = Vector3.Distance(from, game.Ball.Position) / 4;
        game.RunFrames(40);
        return speed;
    }

    static float MeasureMaxBallHeight(RealMatch game)
    {
        float highest = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            game.RunFrames();
            highest = Math.Max(highest, game.Ball.Position.Y);
        }
        return highest;
    }

    static T MeasureInMode<T>(SpecialMode mode, Func<RealMatch, T> measure)
    {
        using var game = new RealMatch().ChooseMatch(info => info.SetGameParams(1, 1, 5, mode)).Open().KickOff();
        foreach (var opponent in game.OpponentTeam.Players.Where(player => player is { IsGoalkeeper: false }))
        {
            opponent!.Object.SetActive(false);
        }
        game.RunFrames(30);
        GiveBallToStriker(game);
        return measure(game);
    }

    static void GiveBallToStriker(RealMatch game)
    {
        var striker = game.UserTeam.GetPlayer(10)!;
        game.UserTeam.StopAllPlayers(force: true, includeGoalkeeper: false);
        striker.SetPosition(new(-30, 0, 0), true);
        striker.SetAngle(90);
        striker.GiveBall(game.Ball);
        game.RunFrames(10);
    }
}
