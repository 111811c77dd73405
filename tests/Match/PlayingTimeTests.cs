namespace Strikora.Tests.Match;

/// <summary>Possession and distance count only while the ball is in play.</summary>
public sealed class PlayingTimeTests : IDisposable
{
    const int Second = 60;

    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("open play", 2)]
    [InlineData("kick-off", 0)]
    [InlineData("corner", 0)]
    [InlineData("throw-in", 0)]
    [InlineData("goal kick", 0)]
    public void Possession_grows_neither_before_a_restart_nor_in_a_pause(string situation, int seconds)
    {
        game.Choose().Open().KickOff().Frames(Second);
        switch (situation)
        {
            case "kick-off":
                Concede();
                break;
            case "corner":
                Moments.Corner(game.Match, game.Mine, top: true);
                game.Await(() => game.Match.CanShootCorner);
                break;
            case "throw-in":
                Moments.ThrowIn(game.Match, game.Mine, top: true);
                game.Await(() => game.Match.CanThrow);
                break;
            case "goal kick":
                Moments.GoalKick(game.Match, game.Mine);
                game.Await(() => game.Match is { State: GameState.BrankarKickIn, IsWiping: false });
                break;
        }

        float before = PossessionInPause(() => game.Player.Strike(Key.Escape));
        game.Frames(2 * Second);
        float after = PossessionInPause(() => World.Focus(false));

        Assert.True(before > 0);
        Assert.Equal(seconds, after - before, .1f);
    }

    /// <summary>
    /// Pauses the match for some seconds, and returns the seconds of possession that both teams together had when the
    /// pause window showed.
    /// </summary>
    float PossessionInPause(Action pause)
    {
        pause();
        game.Frames(5 * Second);
        Assert.True(game.Match.Pause.WindowIsUp);
        World.Focus(true);
        var stats = game.Match.Stats;
        float total = stats.Stats(TeamSide.Home).GetPossessionTotal + stats.Stats(TeamSide.Away).GetPossessionTotal;
        game.Player.Strike(Key.Escape);
        game.Frames();
        return total;
    }

    [Fact]
    public void Who_is_placed_for_the_kick_off_has_not_run_there()
    {
        game.Choose().Open().KickOff();
        Concede();
        var achievements = game.Match.Counting.Achievements;
        achievements.Create();
        game.KickOff();
        achievements.GetProgressById(Core.AchievementGeneralDistanceId, out var run);
        Assert.Equal(0, run!.FCurrentProgress, .1f);
    }

    /// <summary>Lets the opponents score, and plays on until the user's team is ready to kick off.</summary>
    void Concede()
    {
        Moments.Goal(game.Match, game.Theirs);
        game.Await(() => game.Match.Flags.HasFlag(PhaseFlags.Goal | PhaseFlags.WaitingForTap));
        game.Frames(Second);
        game.Tap();
        game.Await(() => game.Match.Flags.HasFlag(PhaseFlags.AfterGoal));
    }
}
