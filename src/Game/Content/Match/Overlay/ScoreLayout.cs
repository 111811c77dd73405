using Engine.Interface;
using Strikora.Foundation.Look;
using static Strikora.Content.MatchOverlayConstants;

namespace Strikora.Content;

/// <summary>The top row of a match: score, clock and pause button.</summary>
static class ScoreLayout
{
    const float Top = 30;
    const float Height = 84;
    const float BoardWidth = 556;
    const float ClockWidth = 120 * ClockAndMeterScale;
    const int KicksOnShootoutBoard = 5;

    public static ScreenCanvas BuildCanvas() => new(new SceneObject("Score"), CanvasOrder.Score) { TakesFocus = false };

    public static GameScore BuildScore(ScreenCanvas canvas, Button viewButton)
    {
        var all = canvas.Add(new Element(Place.Fill()));
        var play = AddBoard(all, Place.TopLeft(Spacing.ScreenMargin, Top, BoardWidth, Height));
        AddSpecialModeName(play, GameInfo.Instance.SpecialMode);
        var shootout = all.Add(new Element(Place.Top(0, Top, 900, 150))).Hidden();
        var penalties = AddBoard(shootout, Place.Top(0, 0, BoardWidth, Height));
        return canvas.Owner.Add(
            new GameScore
            {
                canvasGroup = all,
                viewButton = viewButton,
                matchCanvas = play,
                scoreValue = AddScore(play),
                homeTeam = AddBadge(play, Home),
                awayTeam = AddBadge(play, Away),
                penaltyCanvas = shootout,
                scoreValuePenalty = AddScore(penalties),
                homePenaltyTeam = AddBadge(penalties, Home),
                awayPenaltyTeam = AddBadge(penalties, Away),
                HomePenalties = AddPenaltyAttempts(shootout, Home),
                AwayPenalties = AddPenaltyAttempts(shootout, Away),
            }
        );
    }

    public static GameTime BuildClock(ScreenCanvas canvas)
    {
        var frame = canvas.Add(
            new Element(Place.TopLeft(Spacing.ScreenMargin + BoardWidth + 10, Top, ClockWidth, Height))
        );
        var ground = frame.Add(new SlantedPlate(Place.Fill()) { Radius = 12 });
        var time = frame.Add(new Element(Place.TopLeft(0, 0, ClockWidth, Height)));
        var digits = TextStyle.LargeNumber.WithSize(54);
        time.AddLabel(Place.Centre(0, -3, 20, Height), digits, TextAlign.Centre, Colours.DarkBlue).Text = ":";
        return new SceneObject("Clock").Add(
            new GameTime
            {
                timeCanvas = frame,
                rect = frame,
                bg = ground,
                minutes = time.AddLabel(Place.Centre(-44, 0, 70, Height), digits, TextAlign.Right, Colours.DarkBlue),
                seconds = time.AddLabel(Place.Centre(44, 0, 70, Height), digits, TextAlign.Left, Colours.DarkBlue),
                extraTimeField = frame
                    .AddLabel(Place.TopRight(14, 0, 80, Height), TextStyle.Number, TextAlign.Centre)
                    .Hidden(),
                widthFactor = ClockAndMeterScale,
                fontColor = Colours.DarkBlue,
            }
        );
    }

    public static Button AddPauseButton(ScreenCanvas canvas, Action pause)
    {
        var button = canvas.AddIconButton(
            Place.TopRight(Spacing.ScreenMargin, Top, 100, Height),
            "pause",
            iconSize: 48,
            pause
        );
        button.TakesFocus = false;
        return button;
    }

    public static Button AddViewButton(ScreenCanvas canvas)
    {
        var place = Place.TopRight(Spacing.ScreenMargin + 124, Top, 100, Height);
        var button = canvas.Add(Button.CreateIconButton(place, "focus", size: 48));
        button.TakesFocus = false;
        button.Add(new ShortcutBadge("C", "LB", Colours.Shop));
        return button;
    }

    /// <summary>
    /// Adds an invisible element as high as the row of score and clock, so that players' markers can avoid this row.
    /// </summary>
    public static Element AddTopRow(ScreenCanvas canvas) => canvas.Add(new Element(Place.Top(0, 0, 0, Top + Height)));

    static Shape AddBoard(Element parent, Place place) =>
        parent.Add(new Shape(place, Colours.Dark.WithAlpha(.95f), radius: 12, Brush.DefaultSlant));

    /// <summary>Shows the name of the match's special rule, because the effect of some rules is seldom seen.</summary>
    static void AddSpecialModeName(Shape board, SpecialMode mode)
    {
        if (mode == SpecialMode.None)
        {
            return;
        }
        var plate = board.Add(
            new Shape(Place.Top(0, Height + 8, 340, 46), Colours.Dark, radius: 8, Brush.DefaultSlant)
        );
        string key = FormattableString.Invariant($"specialchallenge_{(int)mode}_title");
        plate.AddText(Place.Fill(), key, TextStyle.Row, TextAlign.Centre, Colours.DailyChallenge);
    }

    static Label AddScore(Shape board)
    {
        var plate = board.Add(
            new Shape(Place.Centre(0, 0, 150, Height), Colours.QuickMatch, radius: 0, Brush.DefaultSlant)
        );
        var score = plate.AddLabel(
            Place.Fill(),
            TextStyle.LargeNumber.WithSize(62),
            TextAlign.Centre,
            Colours.DarkBlue
        );
        score.Text = "0-0";
        return score;
    }

    static Foundation.Team AddBadge(Shape board, int side) =>
        new()
        {
            logo = board.Add(new Image(Place.Centre(side * 236, 0, 60, 60)) { Kind = ImageKind.Fitted }),
            teamName = board.AddLabel(Place.Centre(side * 140, 0, 110, Height), TextStyle.Number, TextAlign.Centre),
        };

    static PenaltyAttempts AddPenaltyAttempts(Element parent, int side)
    {
        var row = parent.Add(
            new Shape(Place.Top(side * 146, 92, 256, 46), Colours.Dark, radius: 8, Brush.DefaultSlant)
        );
        var balls = Enumerable
            .Range(0, KicksOnShootoutBoard)
            .Select(i => row.Add(new Image(Place.Centre((i - 2) * 46, 0, 34, 34), "ball")));
        return new() { attemptIcons = [.. balls] };
    }
}
