namespace Strikora.Tests.Match;

/// <summary>The laws of the game hold for every user, every kind of match and every frame rate.</summary>
[Trait("Share", "plays")]
public sealed class RefereeTests : IDisposable
{
    const int Seconds = 75;

    /// <summary>
    /// Daily quests that are recorded: the first list in every second match, the other list in the rest.
    /// </summary>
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
    public void A_match_keeps_the_laws(SpecialMode mode, int rate, int seed, TeamSide? user)
    {
        game.Choose(info =>
        {
            info.SetGameParams(1, 1, 1, mode);
            info.SetHomeTeamId(17, user == TeamSide.Home, KitType.Home, 0);
            info.SetAwayTeamId(65, user == TeamSide.Away, KitType.Away, 0);
        });
        Scenes.Load(Core.SceneMain);
        game.Driver.AwaitMatch();
        Chance.Seed(seed);
        using var course = new Course(quests[seed % quests.Length]);
        var chance = new Random(seed);
        for (int frame = 0; frame < Seconds * rate; frame++)
        {
            if (frame % (rate / 3) == 0)
            {
                if (user != null)
                {
                    Fidget(chance);
                }
                game.Player.Strike(Key.Enter);
            }
            World.Frame(1f / rate);
            if (Game.Instance is { } match)
            {
                referee.Watch(match);
                course.Watch(match);
            }
        }
        Assert.True(game.Match.UIGameTime!.GameMinutes > 15);
        string[] changes = [.. Records.Differences($"matches/{seed} {mode}", course.Lines)];
        Assert.True(referee.Breaches.Count == 0, string.Join("\n", referee.Breaches));
        Assert.True(changes.Length == 0, string.Join("\n", changes));
    }

    /// <summary>
    /// Pushes the stick in a random direction and presses a random button, like somebody who has never played.
    /// </summary>
    void Fidget(Random chance)
    {
        game.Player.ReleaseAll();
        game.Player.Stick(chance.NextSingle() * 2 - 1, chance.NextSingle() * 2 - 1);
        game.Player.Press(new[] { "Pass", "Shoot", "Special" }[chance.Next(3)]);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    [InlineData(-1, 0)]
    public void Whoever_runs_on_without_the_ball_stops_at_the_boards(int x, int z)
    {
        game.Choose().Open().KickOff();
        game.Driver.BeforeFrame = () => referee.Watch(game.Match);
        var runner = game.Match.ControlledPlayer!;
        runner.GiveBall(null);
        runner.SetPosition(new(-60, 0, 35 * z), useDefaultY: true);
        for (int frame = 0; frame < 300; frame++)
        {
            game.Match.SwitchControlledPlayer((SoccerPlayer)runner, ignoreTimer: true, force: true);
            game.Player.Stick(x, z);
            game.Frames();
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
    public void A_ball_over_the_flag_is_out_once(bool corner, float early)
    {
        game.Choose().Open().KickOff();
        game.Driver.BeforeFrame = () => referee.Watch(game.Match);
        var last = (corner ? game.Theirs : game.Mine).GetPlayer(8);
        game.Ball.Owner?.GiveBall(null);
        game.Ball.UpdateOwnership(last, force: true);
        game.Ball.UpdateOwnership(null, force: true);
        game.Ball.SetPosition(new(Sheet.HalfLength - 4 + early, 0, Sheet.HalfWidth - 4), useDefaultY: true);
        game.Ball.PenaltyShoot(new(-45, 2), 0, left: false);
        game.Await(() => !game.Match.IsPlaying, seconds: 2);
        game.TakeSetPiece();
        game.Frames(60);
        Assert.True(referee.Breaches.Count == 0, string.Join("\n", referee.Breaches));
    }
}
