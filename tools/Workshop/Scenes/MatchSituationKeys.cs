using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Brings about match situations by key: 1, 2 corner (lower, upper flag); 3 goal kick; 4, 5 throw-in (lower, upper
/// line); 6 goal; 7 opponents' own goal; 8 end of the half; 9 full time; F2 statistics; F3 scoring chance. While 0 is
/// held, the opponents get the situation. The line-ups are skipped.
/// </summary>
sealed class MatchSituationKeys : Component
{
    [DevelopmentScene("moments")]
    static void Build(Scene scene)
    {
        new SceneObject("Keys").Add<MatchSituationKeys>();
        MatchScenes.PlayMatch(scene);
    }

    /// <summary>
    /// The final of a cup, to try how its trophy is claimed. All earlier matches are won, and the same keys work.
    /// </summary>
    [DevelopmentScene("final")]
    static void BuildFinal(Scene scene)
    {
        new SceneObject("Keys").Add(new MatchSituationKeys { skipsLineUps = false });
        PreparedScene.OpenMatch(() =>
        {
            const int MatchesBefore = 7;
            int[] stars = [.. Enumerable.Repeat(Core.MaxStars, 8)];
            int team = SavedCompetitions.FindTeamWithLongestName(GameModeType.Copa);
            var cup = SavedCompetitions.WriteCup(GameModeType.Copa, team, stars, MatchesBefore);
            var last = cup.Save!.GetMatch(MatchesBefore)!;
            var info = GameInfo.Instance;
            info.SetHomeTeamId(team, true, KitType.Home, 0);
            info.SetAwayTeamId(last.EnemyTeamId, false, KitType.Away, 0);
            info.SetCopaGame(last.LevelId, round: 0, stage: MatchesBefore);
            info.SetGameParams(1, 1, 1, SpecialMode.None);
        });
    }

    public bool skipsLineUps = true;

    protected override void OnWake() => Object.KeepAcrossScenes();

    protected override void OnUpdate()
    {
        if (Game.Instance is not { teamA: { } user, teamB: { } others } match)
        {
            return;
        }
        if (skipsLineUps && match.AreLineUpsShown)
        {
            match.LineUps.MatchPreviewFinished(true);
        }
        if (Input.Pressed(Key.F2))
        {
            ToggleStatistics();
        }
        if (!match.IsPlaying)
        {
            return;
        }
        var team = Input.Held(Key.Digit0) ? others : user;
        if (Input.Pressed(Key.Digit1))
        {
            MatchSituations.CauseCorner(match, team, isAtUpperLine: false);
        }
        if (Input.Pressed(Key.Digit2))
        {
            MatchSituations.CauseCorner(match, team, isAtUpperLine: true);
        }
        if (Input.Pressed(Key.Digit3))
        {
            MatchSituations.CauseGoalKick(match, team);
        }
        if (Input.Pressed(Key.Digit4))
        {
            MatchSituations.CauseThrowIn(match, team, isAtUpperLine: false);
        }
        if (Input.Pressed(Key.Digit5))
        {
            MatchSituations.CauseThrowIn(match, team, isAtUpperLine: true);
        }
        if (Input.Pressed(Key.Digit6))
        {
            MatchSituations.CauseGoal(match, team);
        }
        if (Input.Pressed(Key.Digit7))
        {
            MatchSituations.CauseGoal(match, team, isOwnGoal: true);
        }
        if (Input.Pressed(Key.F3))
        {
            MatchSituations.CauseScoringChance(match, team);
        }
        if (Input.Pressed(Key.Digit9) && match.UIGameTime is { IsFirstHalf: true } clock)
        {
            clock.SetHalfTime();
        }
        if (Input.Pressed(Key.Digit8) || Input.Pressed(Key.Digit9))
        {
            MatchSituations.EndHalf(match);
        }
    }

    static void ToggleStatistics()
    {
        if (World.Find<GameStatsDebug>() is { } shown)
        {
            shown.Object.Destroy();
            return;
        }
        var holder = new SceneObject("Figures");
        var canvas = holder.AddCanvas(
            new Canvas
            {
                HeightWeight = Canvas.FitWholeReference,
                Order = 9,
                TakesInput = false,
                TakesFocus = false,
            }
        );
        string[] names = ["possession", "shots", "on target", "passes"];
        Label Figure(int row, int column) =>
            canvas.Add(new Label(Place.Right(40 + column * 70, row * 34, 64, 34), TextRole.Number, 28, "", 1));
        for (int i = 0; i < names.Length; i++)
        {
            canvas.Add(new Label(Place.Right(190, i * 34, 200, 34), TextRole.Label, 24, names[i], 1));
        }
        holder.Add(
            new GameStatsDebug
            {
                homePosession = Figure(0, 1),
                homeShots = Figure(1, 1),
                homeShotsTarget = Figure(2, 1),
                homePasses = Figure(3, 1),
                awayPosession = Figure(0, 0),
                awayShots = Figure(1, 0),
                awayShotsTarget = Figure(2, 0),
                awayPasses = Figure(3, 0),
            }
        );
    }
}
