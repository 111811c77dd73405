using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>
/// Everything that lies over the pitch during a match: score, clock, hints, boards, banner, marks, result and wipe.
/// Places are those of a 1920 x 1080 picture.
/// </summary>
static class MatchOverlay
{
    /// <summary>The clock, the meter and the bars count in units of a smaller picture.</summary>
    public const float Unit = 1.5f;

    const int FieldOrder = 0;
    const int MarkOrder = 1;
    const int ScoreOrder = 3;
    const int HintOrder = 4;
    const int BannerOrder = 5;
    const int ResultOrder = 6;
    const int WipeOrder = 8;

    static Canvas NewCanvas(SceneObject holder, int order, bool shown = true, bool takesInput = false)
    {
        var canvas = new Canvas
        {
            Match = Canvas.Whole,
            Order = order,
            Shown = shown,
            TakesInput = takesInput,
            TakesFocus = false,
        };
        holder.AddCanvas(canvas);
        return canvas;
    }

    public static void Build(Game game)
    {
        BuildScore(game);
        BuildHints(game);
        BuildBoards(game);
        BuildBanner(game);
        BuildMarks(game);
        BuildNames(game);
        BuildResult(game);
        BuildWipe(game);
    }

    // ---- score, clock, pause

    static void BuildScore(Game game)
    {
        var holder = new SceneObject("Score");
        var canvas = game.horneUi = NewCanvas(holder, ScoreOrder, shown: false, takesInput: true);
        var all = canvas.Add(new Element(Place.Fill()));
        var (play, home, away, score) = ScoreBoard(all, Place.TopLeft(56, 30, 556, 84));
        var clock = BuildClock(game, canvas);

        var shootout = all.Add(new Element(Place.Top(0, 30, 900, 150)) { Shown = false });
        var (_, homeAgain, awayAgain, penalties) = ScoreBoard(shootout, Place.Top(0, 0, 556, 84));
        game.uiGameScore = holder.Add<GameScore>(s =>
        {
            s.canvasGroup = all;
            s.matchCanvas = play;
            s.penaltyCanvas = shootout;
            s.homeTeam = home;
            s.awayTeam = away;
            s.scoreValue = score;
            s.scoreValuePenalty = penalties;
            s.homeSecond = homeAgain;
            s.awaySecond = awayAgain;
            s.homePenaltyAttempts.attemptIcons = Attempts(shootout, -1);
            s.awayPenaltyAttempts.attemptIcons = Attempts(shootout, 1);
        });

        var pause = canvas.Add(Button.OfIcon(Place.TopRight(56, 30, 100, 84), "pause", 48));
        pause.TakesFocus = false;
        pause.Clicked += game.PauseClicked;
    }

    static (Element Board, Foundation.Team Home, Foundation.Team Away, Label Score) ScoreBoard(
        Element parent,
        Place place
    )
    {
        var board = parent.Add(new Shape(place, Colours.Dark.WithAlpha(.95f), 12, Brush.Lean));
        board.Add(new Shape(Place.Middle(0, 0, 150, 84), Colours.QuickMatch, 0, Brush.Lean));
        var score = board.Add(
            new Label(Place.Middle(0, 0, 150, 84), Role.Number, 62, "0-0", .5f) { Colour = Colours.Ink }
        );
        Foundation.Team Badge(int side) =>
            new()
            {
                logo = board.Add(new Image(Place.Middle(side * 236, 0, 60, 60)) { Kind = ImageKind.Contain }),
                teamName = board.Add(new Label(Place.Middle(side * 140, 0, 110, 84), Role.Number, 44, "", .5f)),
            };
        return (board, Badge(-1), Badge(1), score);
    }

    /// <summary>Five kicks of a side, counted from the middle outwards.</summary>
    static Image[] Attempts(Element parent, int side)
    {
        var row = parent.Add(new Shape(Place.Top(side * 146, 92, 256, 46), Colours.Dark, 8, Brush.Lean));
        return
        [
            .. Enumerable.Range(0, 5).Select(i => row.Add(new Image(Place.Middle((i - 2) * 46, 0, 34, 34), "ball"))),
        ];
    }

    static SceneObject BuildClock(Game game, Canvas canvas)
    {
        var holder = new SceneObject("Clock");
        var frame = canvas.Add(new Element(Place.TopLeft(622, 30, 120 * Unit, 84)));
        var ground = frame.Add(new Plate(Place.Fill()) { Radius = 12 });
        var time = frame.Add(new Element(Place.TopLeft(0, 0, 120 * Unit, 84)));
        Label Digits(float x, float align) =>
            time.Add(new Label(Place.Middle(x, 0, 70, 84), Role.Number, 54, "00", align) { Colour = Colours.Ink });
        var minutes = Digits(-44, 1);
        var seconds = Digits(44, 0);
        time.Add(new Label(Place.Middle(0, -3, 20, 84), Role.Number, 54, ":", .5f) { Colour = Colours.Ink });
        var extra = frame.Add(new Label(Place.TopRight(14, 0, 80, 84), Role.Number, 44, "", .5f) { Shown = false });
        game.uiGameTime = holder.Add(
            new GameTime
            {
                timeCanvas = frame,
                minutes = minutes,
                seconds = seconds,
                extraTimeField = extra,
                bg = ground,
                rect = frame,
                unit = Unit,
                fontColor = Colours.Ink,
            }
        );
        return holder;
    }

    // ---- what to do next

    static void BuildHints(Game game)
    {
        game.tapToPlayUi = Hint(new SceneObject("Tap to play"), "tap_play");
        game.tapToContinueUi = Hint(new SceneObject("Tap to continue"), "tap_continue");
        game.pratciseBubbleFocus = new Element(Place.Middle(-430, -130, 0, 0));
    }

    static Canvas Hint(SceneObject holder, string key)
    {
        var canvas = NewCanvas(holder, HintOrder, shown: false);
        var plate = canvas.Add(new Shape(Place.Bottom(0, 150, 620, 84), Colours.Dark, 12, Brush.Lean));
        var text = plate.Add(new Label(Place.Fill(), Role.Display, 44, "", .5f));
        holder.Localize(text, key);
        holder.Add(new Pulse { element = plate });
        return canvas;
    }

    // ---- the boards before a kick-off

    static void BuildBoards(Game game)
    {
        var holder = new SceneObject("Boards");
        var canvas = NewCanvas(holder, FieldOrder, shown: false);
        (Image, Label) Side(int side)
        {
            var plate = canvas.Add(
                new Shape(
                    Place.Top(side * 250, 190, 440, 190),
                    Fill.Down(Colours.PanelTop, Colours.PanelBottom),
                    16,
                    Brush.Lean
                )
            );
            return (
                plate.Add(new Image(Place.Middle(side * 100, 0, 140, 140)) { Kind = ImageKind.Contain }),
                plate.Add(new Label(Place.Middle(side * -90, 0, 160, 190), Role.Number, 150, "0", .5f))
            );
        }
        var (homeLogo, homeScore) = Side(-1);
        var (awayLogo, awayScore) = Side(1);
        game.fieldOverlay = holder.Add(
            new FieldCanvas
            {
                mainCanvas = canvas,
                homeTeamLogo = homeLogo,
                homeTeamScore = homeScore,
                awayTeamLogo = awayLogo,
                awayTeamScore = awayScore,
            }
        );
    }

    // ---- the goal banner

    static void BuildBanner(Game game)
    {
        var holder = new SceneObject("Goal banner");
        var canvas = NewCanvas(holder, BannerOrder);
        var ground = canvas.Add(new Element(Place.Fill()) { Shown = false });
        var band = ground.Add(new Stripes(Place.BottomRow(108, -60, -60, 150)));
        var front = canvas.Add(new Element(Place.Fill()) { Shown = false });
        var second = front.Add(new Shape(Place.BottomLeft(330, 30, 1090, 78), Colours.QuickMatch, 12, Brush.Lean));
        var glow = front.Add(new Glow(Place.BottomLeft(-300, 33, 600, 300), Colour.White.Fade(.5f)));
        var name = front.Add(new Label(Place.BottomLeft(420, 108, 1400, 150), Role.Display, 112, ""));
        var detail = front.Add(
            new Label(Place.BottomLeft(420, 30, 960, 78), Role.Display, 48, "") { Colour = Colours.Ink }
        );
        var crest = front.Add(new Element(Place.BottomLeft(120, 40, 270, 270)));
        var logo = crest.Add(new Image(Place.Fill()) { Kind = ImageKind.Contain });
        var tap = front.Add(new Label(Place.BottomRight(80, 52, 420, 40), Role.Label, 32, "", 1));
        holder.Localize(tap, "tap_continue");
        game.goalScorerUi = holder.Add(
            new GoalScorerCopa
            {
                mainCanvas = front,
                bgCanvas = ground,
                band = band,
                flavourBg = second,
                glowImg = glow,
                scorerName = name,
                flavourText = detail,
                logoTr = crest,
                teamLogo = logo,
                typeScale = 112 / 58f,
            }
        );
    }

    // ---- marks that follow players

    static void BuildMarks(Game game)
    {
        game.playerSelector = Selector("Player mark", Colours.QuickMatch);
        game.enemyPlayerSelector = Selector("Opponent mark", Colours.Alert);

        var holder = new SceneObject("Power meter");
        var canvas = NewCanvas(holder, MarkOrder, shown: false);
        var frame = canvas.Add(new Element(new(default, default, new(.5f), default, new(210, 38))));
        frame.Add(new Shape(Place.Fill(), Colours.Dark, 8, Brush.Lean));
        var bar = frame.Add(new PowerBar(Place.Fill(6, 6, 6, 6)));
        game.powerBooster = holder.Add(
            new PowerBooster
            {
                mainCanvas = canvas,
                rect = frame,
                shotPowerSlider = bar,
                unit = Unit,
            }
        );
    }

    static void BuildNames(Game game)
    {
        var holder = new SceneObject("Names");
        var canvas = NewCanvas(holder, MarkOrder);
        Label Name(Colour colour)
        {
            var name = canvas.Add(
                new Label(Place.Middle(0, 0, 320, 40), Role.Label, 26, "", .5f) { Colour = colour, Shown = false }
            );
            name.Paragraph.Outline = 3;
            name.Paragraph.OutlineColour = Colours.Dark.WithAlpha(.8f);
            return name;
        }
        var seconds = NewCanvas(holder, MarkOrder, shown: false);
        seconds.Add(new Plate(Place.Bottom(0, 130, 96, 84)) { Radius = 12 });
        var number = seconds.Add(
            new Label(Place.Bottom(0, 130, 96, 84), Role.Number, 58, "", .5f) { Colour = Colours.Ink }
        );
        game.playerNames = holder.Add(
            new PlayerNameDisplay
            {
                playerName = Name(Colour.White),
                enemyPlayerName = Name(new(255, 190, 170)),
                brankarTimerCanvas = seconds,
                brankarTimerText = number,
            }
        );
    }

    static PlayerSelector Selector(string name, Colour colour)
    {
        var holder = new SceneObject(name);
        var canvas = NewCanvas(holder, MarkOrder);
        var mark = canvas.Add(
            new Arrowhead(new(default, default, new(.5f), default, new(52, 40)), colour) { Shown = false }
        );
        return holder.Add(new PlayerSelector { canvas = canvas, mark = mark });
    }

    // ---- half time, full time, pause

    static void BuildResult(Game game)
    {
        var holder = new SceneObject("Result");
        var canvas = new Canvas
        {
            Match = Canvas.Whole,
            Order = ResultOrder,
            Shown = false,
            Modal = true,
        };
        holder.AddCanvas(canvas);
        canvas.Add(
            new Shape(
                Place.Fill(-600, -400, -600, -400),
                Fill.Down(new(2, 10, 96, 245), new(2, 10, 96, 237), Colours.Night.Fade(.95f))
            )
        );
        var content = canvas.Add(new Element(Place.Fill()));
        var window = new GameResultWindow
        {
            mainCanvas = canvas,
            game = game,
            maxVisualWidth = 525,
            maxVisualHeight = 57,
        };
        window.header = content.Add(
            new Label(Place.Top(0, 44, 1200, 64), Role.Display, 64, "", .5f) { Colour = Colours.QuickMatch }
        );
        Shape Plate(int side) =>
            content.Add(new Shape(Place.Top(side * 450, 142, 780, 236), Colours.Royal, 20, Brush.Lean));
        window.plates = [Plate(-1), Plate(1)];
        window.homeTeam = ResultBadge(content, -1);
        window.awayTeam = ResultBadge(content, 1);
        var score = content.Add(new Shape(Place.Top(0, 128, 460, 264), Colours.Ink, 20, Brush.Lean));
        window.scoreValue = score.Add(new Label(Place.Fill(0, 0, 0, 8), Role.Number, 190, "0-0", .5f));
        window.scoreValue.Paragraph.Spacing = -4;
        window.penaltyScoreValue = score.Add(
            new Label(Place.Bottom(0, 4, 460, 50), Role.Number, 44, "", .5f) { Shown = false }
        );

        var texts = new List<(Label, string)>();
        (window.attempts, window.attemptsImage) = Row(content, 0, "stats_shots", texts);
        (window.onTarget, window.onTargetImage) = Row(content, 1, "stats_target", texts);
        (window.possession, window.possessionImage) = Row(content, 2, "stats_possession", texts);
        (window.passes, window.passesImage) = Row(content, 3, "stats_passes", texts);

        var go = content.Add(
            new Button(Place.Bottom(0, 40, 480, 108), "", Colours.QuickMatch, 60)
            {
                Icon = "next",
                IconSize = 50,
                IconLast = true,
                Shines = true,
            }
        );
        go.Clicked += window.ContinueClicked;
        window.continueButtonTr = go;
        game.uiGameResultWindow = window;
        window.pauseButtons = PauseButtons(content, game, holder);
        holder.Localize("label_continue", t => go.Text = t);
        foreach (var (label, key) in texts)
        {
            holder.Localize(key, t => label.Text = t.ToUpperInvariant());
        }

        window.animator = holder.Add<StateMachine>(m =>
        {
            m.Unscaled = true;
            var show = m.Trigger("show");
            var hide = m.Trigger("hide");
            var showNow = m.Trigger("showInstant");
            var hideNow = m.Trigger("hideInstant");
            void Appear(float t)
            {
                content.Alpha = t;
                content.Zoom = new Vector2(.94f + .06f * Pace.EaseOut(t));
            }
            m.State("Hidden");
            m.State("show", .35f, Appear);
            m.State("hide", .25f, t => Appear(1 - t)).Call(1, window.HideEvent);
            m.State("shown", 0, Appear);
            m.FromAny("show", show);
            m.FromAny("shown", showNow);
            m.FromAny("hide", hide);
            m.FromAny("Hidden", hideNow);
        });
        holder.Add(window);
        game.pauseMenu = holder.Add<PauseWindow>();
    }

    static Foundation.Team ResultBadge(Element parent, int side) =>
        new()
        {
            logo = parent.Add(new Image(Place.Top(side * 675, 136, 250, 250)) { Kind = ImageKind.Contain }),
            teamName = parent.Add(
                new Label(Place.Top(side * 408, 142, 285, 236), Role.Display, 60, "", .5f) { MostLines = 2 }
            ),
        };

    static (Label[], Shape[]) Row(Element parent, int row, string key, List<(Label, string)> texts)
    {
        const float Width = 525;
        const float Height = 57;
        float y = 444 + row * 112;
        texts.Add((parent.Add(new Label(Place.Top(0, y, 320, Height), Role.Label, 32, "", .5f)), key));
        Shape Bar(int side)
        {
            var ground = parent.Add(
                new Shape(Place.Top(side * (170 + Width / 2), y, Width, Height), Colour.White.Fade(.1f), 6, Brush.Lean)
            );
            return ground.Add(
                new Shape(
                    side < 0 ? Place.Right(0, 0, Width, Height) : Place.Left(0, 0, Width, Height),
                    Colours.Career,
                    6,
                    Brush.Lean
                )
            );
        }
        Label Value(int side) =>
            parent.Add(new Label(Place.Top(side * 792, y, 136, Height), Role.Number, 58, "", side < 0 ? 1 : 0));
        return ([Value(-1), Value(1)], [Bar(-1), Bar(1)]);
    }

    static Element PauseButtons(Element parent, Game game, SceneObject holder)
    {
        var group = parent.Add(new Element(Place.Bottom(0, 40, 1500, 108)) { Shown = false });
        Button Add(float x, string key, Colour? tint, string icon, Action press)
        {
            var button = group.Add(
                new Button(Place.Middle(x, 0, 440, 108), "", tint, 50) { Icon = icon, IconSize = 50 }
            );
            button.Clicked += press;
            if (key != "")
            {
                holder.Localize(key, t => button.Text = t);
            }
            return button;
        }
        Add(-480, "pratcise_quit", null, "home", () => game.QuitClicked(false));
        game.uiGameResultWindow!.resumeButton = Add(
            0,
            "label_continue",
            Colours.QuickMatch,
            "play",
            game.ResumeClicked
        );
        var sounds = Add(480, "", null, "sound", () => Game.ToggleSounds(!Game.Sounds));
        void Name(bool on)
        {
            sounds.Icon = on ? "sound" : "mute";
            sounds.Text = Loc.Get(on ? "label_on" : "label_off");
        }
        holder.Localize("label_on", _ => Name(Game.Sounds));
        holder.Add(new SoundSwitchMark { show = Name });
        return group;
    }

    // ---- the wipe

    static void BuildWipe(Game game)
    {
        var holder = new SceneObject("Wipe");
        var canvas = NewCanvas(holder, WipeOrder, shown: false);
        var bands = canvas.Add(new Wipe());
        var screen = holder.Add(new TransitionScreen { canvas = canvas });
        screen.animator = holder.Add<StateMachine>(m =>
        {
            var play = m.Trigger("play");
            m.State("waiting");
            var wipe = m.State("wipe", 1.1f, t => bands.Progress = t);
            wipe.Call(.32f, screen.OnTransitionPrePeaked);
            wipe.Call(Wipe.Covered, screen.OnTransitionPeak);
            wipe.Left = screen.OnTransitionEnded;
            m.FromAny("wipe", play);
            m.End("wipe", "waiting");
        });
        game.transitionScreen = screen;
    }
}
