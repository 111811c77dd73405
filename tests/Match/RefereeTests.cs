namespace Strikora.Tests.Match;

/// <summary>The laws of the game hold for every user, every kind of match and every frame rate.</summary>
[Trait("Share", "plays")]
public sealed class RefereeTests : IDisposable
{
    const int MatchSeconds = 75;

    /// <summary>Ids of the daily quests whose progress is recorded. The matches use the two lists in turn.</summary>
    static readonly int[][] quests =
    [
        [Core.QuestTricks, Core.QuestDistance, Core.QuestQuickMatchGoals],
        [Core.QuestPasses, Core.QuestTackles, Core.QuestSlides],
    ];

    readonly RealMatch game = new();
    readonly Referee referee = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(SpecialMode.None, 60, 1, TeamSide.Home)]
    [InlineData(SpecialMode.None, 60, 2, null)]
    [InlineData(SpecialMode.None, 16, 3, TeamSide.Home)]
    [InlineData(SpecialMode.None, 15, 4, null)]
    [InlineData(SpecialMode.None, 240, 5, TeamSide.Away)]
    [InlineData(SpecialMode.FastPlayers, 60, 6, TeamSide.Home)]
    [InlineData(SpecialMode.FastPlayers, 60, 7, null)]
    [InlineData(SpecialMode.NoGoalies, 60, 8, TeamSide.Home)]
    [InlineData(SpecialMode.BouncyBall, 60, 9, TeamSide.Home)]
    [InlineData(SpecialMode.RandomPower, 60, 10, TeamSide.Away)]
    public void A_match_keeps_the_laws_of_the_game(SpecialMode mode, int rate, int seed, TeamSide? user)
    {
        game.ChooseMatch(info =>
        {
            info.SetGameParams(1, 1, 1, mode);
            info.SetHomeTeamId(17, user == TeamSide.Home, KitType.Home, 0);
            info.SetAwayTeamId(65, user == TeamSide.Away, KitType.Away, 0);
        });
        Scenes.Load(Core.SceneMain);
        game.Driver.WaitForMatch();
        GameRandom.Seed(seed);
        using var course = new MatchTimeline(quests[seed % quests.Length]);
        var chance = new Random(seed);
        for (int frame = 0; frame < MatchSeconds * rate; frame++)
        {
            if (frame % (rate / 3) == 0)
            {
                if (user != null)
                {
                    PressRandomButtons(chance);
                }
                game.Controls.PressAndRelease(Key.Enter);
            }
            World.RunFrame(1f / rate);
            if (Game.Instance is { } match)
            {
                referee.JudgeFrame(match);
                course.WatchFrame(match);
            }
        }
        Assert.True(game.Match.UIGameTime!.GameMinutes > 15);
        string[] changes = [.. RecordedFiles.FindDifferences($"matches/{seed} {mode}", course.Lines)];
        Assert.True(referee.Breaches.Count == 0, string.Join("\n", referee.Breaches));
        Assert.True(changes.Length == 0, string.Join("\n", changes));
    }

    /// <summary>Pushes the stick in a random direction and presses a random button.</summary>
    void PressRandomButtons(Random chance)
    {
        game.Controls.ReleaseAll();
        game.Controls.TiltStick(chance.NextSingle() * 2 - 1, chance.NextSingle() * 2 - 1);
        game.Controls.Press(new[] { "Pass", "Shoot", "Special" }[chance.Next(3)]);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    [InlineData(-1, 0)]
    public void A_player_who_runs_off_the_pitch_stops_at_the_boards(int x, int z)
    {
        game.ChooseMatch().Open().KickOff();
        game.Driver.BeforeFrame = () => referee.JudgeFrame(game.Match);
        var runner = game.Match.ControlledPlayer!;
        runner.GiveBall(null);
        runner.SetPosition(new(-60, 0, 35 * z), useDefaultY: true);
        for (int frame = 0; frame < 300; frame++)
        {
            game.Match.SwitchControlledPlayer((SoccerPlayer)runner, ignoreTimer: true, force: true);
            game.Controls.TiltStick(x, z);
            game.RunFrames();
        }
        Assert.True(referee.Breaches.Count == 0, string.Join("\n", referee.Breaches));
        Assert.True(Math.Abs(runner.Position.X) > 90 || Math.Abs(runner.Position.Z) > 45, $"{runner.Position}");
    }

    /// <summary>
    /// At the corner flag the ball may cross both lines at once. Only the first whistle counts, and play goes on after
    /// its set piece.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 0)]
    [InlineData(true, .2f)]
    [InlineData(false, .2f)]
    [InlineData(true, -.2f)]
    [InlineData(false, -.2f)]
    public void A_ball_that_crosses_both_lines_at_the_corner_flag_is_out_only_once(bool corner, float offset)
    {
        game.ChooseMatch().Open().KickOff();
        game.Driver.BeforeFrame = () => referee.JudgeFrame(game.Match);
        var last = (corner ? game.OpponentTeam : game.UserTeam).GetPlayer(8);
        game.Ball.Owner?.GiveBall(null);
        game.Ball.UpdateOwnership(last, force: true);
        game.Ball.UpdateOwnership(null, force: true);
        game.Ball.SetPosition(
            new(PitchDimensions.HalfLength - 4 + offset, 0, PitchDimensions.HalfWidth - 4),
            useDefaultY: true
        );
        game.Ball.PenaltyShoot(new(-45, 2), 0, left: false);
        game.WaitUntil(() => !game.Match.IsPlaying, timeoutSeconds: 2);
        game.TakeSetPiece();
        game.RunFrames(60);
        Assert.True(referee.Breaches.Count == 0, string.Join("\n", referee.Breaches));
    }
}
