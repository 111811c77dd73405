using Strikora.Practice;

namespace Strikora.Stage;

// Playing levels and matches, from their loading screen back to the menu.
partial class Visitor
{
    const float DescriptionSeconds = 6;
    const float BannerSeconds = 1.5f;
    const float LineUpSeconds = 4;

    /// <summary>Number of failures at the same thing after which the good bot takes over from the fair one.</summary>
    const int FairTries = 3;

    /// <summary>Number of failures after which the same thing counts as impossible.</summary>
    const int MostTries = 100;

    readonly Dictionary<string, int> failures = [];

    /// <summary>Counts a failure at a level, a match or a larger goal.</summary>
    /// <param name="isWholeCompetition">
    /// Whether a whole competition was lost. One such failure is enough for the good bot to take over.
    /// </param>
    public void CountFailure(string goal, bool isWholeCompetition = false)
    {
        int count = Math.Max(failures.GetValueOrDefault(goal) + 1, isWholeCompetition ? FairTries : 0);
        failures[goal] = count;
        if (count == MostTries)
        {
            throw new DriverException($"{goal} has not been won in {MostTries} tries.");
        }
        if (count == FairTries && tally.MinutesToBasics != null)
        {
            tally.TakenOver.Add(goal);
        }
    }

    /// <summary>Plays the level that is loading until it is won, with the retry button, and returns to the menu.</summary>
    /// <param name="goal">A larger goal for which failures are counted together, such as a division.</param>
    public void WinLevel(string name, string? goal = null)
    {
        game.AwaitLevel();
        var level = game.Level.Data ?? throw new DriverException($"{name} has no level.");
        Read($"level-{level.GetType().Name}", DescriptionSeconds);
        while (!PlayLevel(name, SkillFor(name, goal)))
        {
            CountFailure(name);
            WaitForEnergy(int.Parse(game.Level.resultUi.rightRetryCostText.Text, CultureInfo.InvariantCulture));
            Press("pratcise_retry");
            game.Await(() => game.Level.Phase < LevelPhase.Over);
            game.Settle();
        }
        Press("label_continue");
        ReadNews();
    }

    /// <summary>
    /// Goes from a match preview through the match and back to the menu. Returns true if the match is won.
    /// </summary>
    public bool PlayPreviewedMatch(string goal)
    {
        PassPreview();
        return PlayMatch(goal);
    }

    public void PassPreview()
    {
        game.Await(() => Menu.Preview != null);
        Read($"preview-{Menu.CurrentGameMode}");
        Press("label_continue");
        Press("pratcise_play");
    }

    /// <summary>Plays the match that is loading, and returns to the menu. Returns true if the match is won.</summary>
    public bool PlayMatch(string goal)
    {
        game.AwaitMatch();
        var match = game.Match;
        var type = GameInfo.Instance.GameType;
        var skill = SkillFor(goal, null);
        bool atHome = GameInfo.Instance.HomeTeamIsPc;
        Read($"line-ups-{type}", LineUpSeconds);
        int mine;
        int theirs;
        do
        {
            PlayUntilResult(match, User.With(skill, game.Player));
            Read($"result-{type}");
            var score = match.UIGameScore;
            (mine, theirs) = atHome ? (score.HomeScore, score.AwayScore) : (score.AwayScore, score.HomeScore);
            game.Press("label_continue");
            game.Await(() => Game.Instance != match || match.uiGameResultWindow.IsHidden || match.IsLeaving);
        } while (Game.Instance == match && !match.IsLeaving);

        tally.MatchesPlayed++;
        tally.MatchesWon += mine > theirs ? 1 : 0;
        inspector.Tell($"{goal}: {mine}-{theirs} ({skill.Name})");
        ReadNews();
        return mine > theirs;
    }

    /// <summary>Ends the game in the first seconds of the level or match that is loading, and starts it again.</summary>
    public void RestartInPlay()
    {
        game.Await(() => GameBase.Current != null);
        if (GameBase.Current is Game)
        {
            game.KickOff();
        }
        else
        {
            game.AwaitLevel();
            game.Tap();
        }
        game.Seconds(ReadingSeconds);
        tally.RestartsInPlay++;
        RestartGame();
    }

    MouseOnPitch? TakeMouse() => game.Means == InputMeans.Pointer ? new() : null;

    Skill SkillFor(string name, string? goal)
    {
        int failed = Math.Max(failures.GetValueOrDefault(name), failures.GetValueOrDefault(goal ?? name));
        var skill = tally.MinutesToBasics != null && failed >= FairTries ? Skill.Good : Skill.Fair;
        return skill with { Means = game.Means == InputMeans.Keys ? InputMeans.Keys : InputMeans.Gamepad };
    }

    bool PlayLevel(string name, Skill skill)
    {
        var means = game.Means;
        LevelRun run;
        using (TakeMouse())
        {
            run = new LevelRun(game, skill) { BannerSeconds = BannerSeconds }.Play();
        }
        game.Means = means;
        if (run.Fault != null)
        {
            inspector.Fail($"{name}: {run.Fault}");
        }
        game.Until(run.Won ? "label_continue" : "pratcise_retry");
        Read($"level-{GameInfo.Instance.GameType}-{(run.Won ? "won" : "lost")}");
        tally.LevelsPlayed++;
        tally.LevelsWon += run.Won ? 1 : 0;
        string outcome = run.Won ? "won" + new string('*', run.Stars) : "lost";
        inspector.Tell($"{name} {game.Level.Data!.GetType().Name}: {outcome} ({skill.Name})");
        return run.Won;
    }

    /// <summary>Plays until the result shows, which is after a half or a shoot-out.</summary>
    void PlayUntilResult(Game match, User user)
    {
        using var mouse = TakeMouse();
        var before = Course(match);
        float standstill = 0;
        while (match.uiGameResultWindow.IsHidden)
        {
            user.Play(match, GameDriver.FrameSeconds);
            game.Frames();
            standstill = Course(match) == before ? standstill + GameDriver.FrameSeconds : 0;
            before = Course(match);
            if (standstill > Patience)
            {
                var ball = Ball.Instance!;
                string owner = ball.Owner is SoccerPlayer player ? $"{player.PlayerNumber} ({player.State})" : "nobody";
                throw new DriverException(
                    $"The match stands still: {match.State}, {match.Stoppage}, ball at {ball.Position} with {owner}. {Sight.Description}"
                );
            }
        }
        game.Player.ReleaseAll();

        static (GameState, int) Course(Game match) => (match.State, match.UIGameTime.GameMinutes);
    }
}
