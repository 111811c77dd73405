namespace Strikora.Tests.Match;

/// <summary>The clock, possession and distance count only while the ball is in play.</summary>
public sealed class PlayingTimeTests : IDisposable
{
    const int FramesPerSecond = 60;

    /// <summary>Seconds on the match clock that pass in a second of the shortest match.</summary>
    const int ClockSecondsPerSecond = 45;

    readonly RealMatch game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("open play", 2)]
    [InlineData("kick-off", 0)]
    [InlineData("corner", 0)]
    [InlineData("throw-in", 0)]
    [InlineData("goal kick", 0)]
    public void Neither_possession_nor_the_clock_counts_before_a_restart_or_in_a_pause(string situation, int seconds)
    {
        game.ChooseMatch().Open().KickOff().RunFrames(FramesPerSecond);
        switch (situation)
        {
            case "kick-off":
                ConcedeGoal();
                break;
            case "corner":
                MatchSituations.CauseCorner(game.Match, game.UserTeam, isAtUpperLine: true);
                game.WaitUntil(() => game.Match.CanShootCorner);
                break;
            case "throw-in":
                MatchSituations.CauseThrowIn(game.Match, game.UserTeam, isAtUpperLine: true);
                game.WaitUntil(() => game.Match.CanThrow);
                break;
            case "goal kick":
                MatchSituations.CauseGoalKick(game.Match, game.UserTeam);
                game.WaitUntil(() => game.Match is { State: GameState.BrankarKickIn, IsWipeRunning: false });
                break;
        }

        var before = ReadInPause(() => game.Controls.PressAndRelease(Key.Escape));
        game.RunFrames(2 * FramesPerSecond);
        var after = ReadInPause(() => World.ReportFocus(false));

        Assert.True(before is { Possession: > 0, Clock: > 0 });
        Assert.Equal(seconds, after.Possession - before.Possession, .1f);
        Assert.Equal(seconds * ClockSecondsPerSecond, after.Clock - before.Clock, tolerance: 4f);
    }

    /// <summary>
    /// Pauses the match for some seconds, and returns the seconds of possession that both teams together had when the
    /// pause window showed, and the seconds on the match clock.
    /// </summary>
    (float Possession, float Clock) ReadInPause(Action pause)
    {
        pause();
        game.RunFrames(5 * FramesPerSecond);
        Assert.True(game.Match.Pause.IsWindowOpen);
        World.ReportFocus(true);
        var stats = game.Match.Stats;
        float total = stats.Stats(TeamSide.Home).GetPossessionTotal + stats.Stats(TeamSide.Away).GetPossessionTotal;
        float clock = game.Time.GameMinutes * 60 + int.Parse(game.Time.seconds.Text, CultureInfo.InvariantCulture);
        game.Controls.PressAndRelease(Key.Escape);
        game.RunFrames();
        return (total, clock);
    }

    [Fact]
    public void Being_placed_for_the_kick_off_does_not_count_as_running()
    {
        game.ChooseMatch().Open().KickOff();
        ConcedeGoal();
        var achievements = game.Match.UserProgress.Achievements;
        achievements.Create();
        game.KickOff();
        achievements.GetProgressById(Core.AchievementGeneralDistanceId, out var run);
        Assert.Equal(0, run!.FCurrentProgress, .1f);
    }

    /// <summary>Lets the opponents score, and plays on until the user's team is ready to kick off.</summary>
    void ConcedeGoal()
    {
        MatchSituations.CauseGoal(game.Match, game.OpponentTeam);
        game.WaitUntil(() => game.Match.Flags.HasFlag(PhaseFlags.Goal | PhaseFlags.WaitingForTap));
        game.RunFrames(FramesPerSecond);
        game.Tap();
        game.WaitUntil(() => game.Match.Flags.HasFlag(PhaseFlags.AfterGoal));
    }
}
