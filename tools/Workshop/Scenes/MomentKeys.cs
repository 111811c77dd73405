using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// A match by keys: 1 and 2 corner (lower and upper flag), 3 goal kick, 4 and 5 throw-in (lower and upper line), 6 goal,
/// 7 own goal of the others, 8 end of the half, 9 full time, F2 figures, F3 a chance to score. With 0 held it is the opponents'. The line-ups
/// are skipped.
/// </summary>
sealed class MomentKeys : Component
{
    [DevelopmentScene("moments")]
    static void Build(Scene scene)
    {
        new SceneObject("Keys").Add<MomentKeys>();
        MatchScenes.Try(scene);
    }

    /// <summary>The same keys in the last match of a cup, in which all others are won.</summary>
    [DevelopmentScene("final")]
    static void Final(Scene scene)
    {
        const int Team = 46;
        var cup = new CopaProgress();
        cup.Create();
        cup.CreateGroupStage(Team, isReset: true);
        foreach (var match in cup.Save!.Matches)
        {
            match.Open = true;
            match.Completed = true;
        }
        var last = cup.Save.Matches.Last(m => m.CupStage == CupMatchStage.PlayOff);
        last.Completed = false;
        last.SetEnemy(Team + 1);
        cup.SaveProgress();
        GameData.SetInt(Core.SelectedCopaTeamIDKey, Team);

        new SceneObject("Keys").Add(new MomentKeys { skipsLineUps = false });
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetHomeTeamId(Team, true, KitType.Home, 0);
        info.SetAwayTeamId(Team + 1, false, KitType.Away, 0);
        info.SetCopaGame(last.LevelId, 0, 7);
        info.SetGameParams(1, 1, 1, SpecialMode.None);
        Scenes.Load(Core.SceneMain);
    }

    public bool skipsLineUps = true;

    protected override void OnWake() => Object.Keep();

    protected override void OnUpdate()
    {
        if (Game.Instance is not { teamA: { } user, teamB: { } others } match)
        {
            return;
        }
        if (skipsLineUps && match.ShowsLineUps)
        {
            match.LineUps.MatchPreviewFinished(true);
        }
        if (Input.Pressed(Key.F2))
        {
            ShowFigures();
        }
        if (!match.IsPlaying)
        {
            return;
        }
        var team = Input.Held(Key.D0) ? others : user;
        if (Input.Pressed(Key.D1))
        {
            Moments.Corner(match, team, top: false);
        }
        if (Input.Pressed(Key.D2))
        {
            Moments.Corner(match, team, top: true);
        }
        if (Input.Pressed(Key.D3))
        {
            Moments.GoalKick(match, team);
        }
        if (Input.Pressed(Key.D4))
        {
            Moments.ThrowIn(match, team, top: false);
        }
        if (Input.Pressed(Key.D5))
        {
            Moments.ThrowIn(match, team, top: true);
        }
        if (Input.Pressed(Key.D6))
        {
            Moments.Goal(match, team);
        }
        if (Input.Pressed(Key.D7))
        {
            Moments.Goal(match, team, own: true);
        }
        if (Input.Pressed(Key.F3))
        {
            Moments.ChanceToScore(match, team);
        }
        if (Input.Pressed(Key.D9) && match.UIGameTime is { IsFirstHalf: true } clock)
        {
            clock.SetHalfTime();
        }
        if (Input.Pressed(Key.D8) || Input.Pressed(Key.D9))
        {
            Moments.EndHalf(match);
        }
    }

    static void ShowFigures()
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
                Match = Canvas.Whole,
                Order = 9,
                TakesInput = false,
                TakesFocus = false,
            }
        );
        string[] names = ["possession", "shots", "on target", "passes"];
        Label Figure(int row, int column) =>
            canvas.Add(new Label(Place.Right(40 + column * 70, row * 34, 64, 34), Role.Number, 28, "", 1));
        for (int i = 0; i < names.Length; i++)
        {
            canvas.Add(new Label(Place.Right(190, i * 34, 200, 34), Role.Label, 24, names[i], 1));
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
