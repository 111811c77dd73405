using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>
/// Builds the window that is shown after a level and during its pause. For a challenge it also has the rank bar and the
/// requirements.
/// </summary>
static class LevelResultLayout
{
    const float AppearSeconds = .8f;
    const float DisappearSeconds = .25f;
    const float CounterLineHeight = 66;
    const float SpaceBetweenLines = 4;
    const float CounterLineWidth = 760;
    const float ButtonHeight = 88;

    /// <summary>Positions of the result window's parts.</summary>
    sealed record Arrangement(Place Panel, float CounterLinesTop, Place Ribbon, Place IconDisc);

    static readonly Arrangement levelArrangement = new(
        Place.Top(0, 728, CounterLineWidth + 32, 168),
        CounterLinesTop: 16,
        Place.Centre(0, 74, 860, 164),
        Place.Centre(0, -176, 270, 270)
    );

    /// <summary>Positions that leave room for a challenge's rank bar.</summary>
    static readonly Arrangement challengeArrangement = new(
        Place.Top(0, 424, 1380, 486),
        CounterLinesTop: 36,
        Place.Centre(70, -226, 800, 148),
        Place.Centre(-380, -226, 212, 212)
    );

    static PratciseGame CurrentGame => PratciseGame.Instance!;

    public static PracticeResultUI Build(GameType gameType, Colour modeColour)
    {
        bool isChallenge = gameType is GameType.DailyChallenge or GameType.Copa or GameType.LoC or GameType.Euro;
        var owner = new SceneObject("Level result");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Result) { Modal = true };
        var form = canvas.Add(new Element(Place.Fill()));
        form.Add(new Shape(Place.Fill(), Fill.DownwardGradient(Colours.RoyalBlue, Colours.DarkBlue)));
        var glory = form.Add(new Element(Place.Fill()));
        glory.Add(new Rays(Place.Centre(0, -170, 2400, 2400)));
        var confetti = glory.Add(new Confetti());
        var page = form.Add(new Element(ScreenCanvas.SafeArea) { FadesAsOne = true });
        page.AddText(
            Place.Top(0, 56, 800, 44),
            GetHeaderKey(gameType),
            TextStyle.CardTitle,
            TextAlign.Centre,
            modeColour
        );

        var at = isChallenge ? challengeArrangement : levelArrangement;
        var panel = page.Add(new Panel(at.Panel, plain: !isChallenge));
        var linesPlace = Place.Top(0, at.CounterLinesTop, CounterLineWidth, 2 * CounterLineHeight + SpaceBetweenLines);
        var lines = panel.Add(new StackLayout(linesPlace, SpaceBetweenLines, isVertical: true, align: .5f));
        var ribbon = page.Add(new Ribbon(at.Ribbon, default, default));
        float discSize = at.IconDisc.Size.X;
        var disc = page.Add(new Shape(at.IconDisc, Colour.White, radius: discSize / 2) { ShadowBlur = 20 });

        var buttons = page.Add(new Element(Place.Bottom(0, 48, 1080, ButtonHeight)));
        var retry = AddRetryButton(buttons, modeColour);
        var cost = retry.Add(new Shape(Place.Right(26, -3, 96, 54), Colours.DarkBlue, radius: 8, Brush.DefaultSlant));
        cost.Add(new Image(Place.Left(12, 0, 34, 34), "energy", Colours.Energy));

        var pause = canvas.Add(new Shape(Place.Fill(), Colours.PopupDimming));
        var pausePanel = LevelPauseLayout.AddPanel(pause, isChallenge, modeColour);
        var window = new PracticeResultUI
        {
            mainCanvas = canvas,
            animator = new StateMachine { UsesUnscaledTime = true },
            notEnoughMoneyWindow = NotEnoughMoneyLayout.Template.Create<NotEnoughMoney>(),
            resultCanvas = form,
            resultSummary = AddSummary(page, Place.Top(0, 104, 1500, 84), TextStyle.Headline, lines),
            ribbon = ribbon,
            result = ribbon.AddLabel(Place.Fill(left: 50, right: 40), TextStyle.Banner, TextAlign.Centre),
            iconRing = disc.Add(new Ring(Place.Inset(8), default, discSize * .045f, gapDegrees: 0)),
            icon = disc.Add(new Image(Place.Centre(0, 0, discSize * .56f, discSize * .56f))),
            successDecoration = glory,
            confetti = confetti,
            challengeBar = panel.Add(new ChallengeBar(Place.Top(0, 300, 1060, 36)) { Shown = isChallenge }),
            continueButton = AddContinueButton(buttons, modeColour),
            quitButton = AddQuitButton(buttons),
            retryButton = retry,
            rightButtonCoinsObj = cost,
            rightRetryCostText = cost.AddLabel(Place.Fill(left: 46, right: 10), TextStyle.RowNumber, TextAlign.Centre),
            energyText = BalanceLayout.AddEnergy(
                owner,
                form.Add(new StackLayout(Place.TopRight(Spacing.ScreenMargin, 36, 400, 64), 0, align: 1))
            ),
            pauseCanvas = pause,
            pausePanel = pausePanel,
            pauseSummary = LevelPauseLayout.AddSummary(pausePanel),
            resultReq = LevelPauseLayout.AddRequirements(pausePanel, isChallenge),
            resumeButton = LevelPauseLayout.AddButtons(pausePanel, modeColour),
        };
        SetUpAnimations(window, page, disc, panel, buttons);
        owner.Add(window.animator);
        return owner.Add(window);
    }

    /// <summary>Adds a row with title and difficulty, and two lines for counters.</summary>
    public static LevelSummary AddSummary(Element parent, Place titleRow, TextStyle titleStyle, StackLayout lines)
    {
        var row = parent.Add(new StackLayout(titleRow, 24, align: .5f));
        var title = row.AddLabel(Place.TopLeft(0, 0, 0, titleRow.Size.Y), titleStyle);
        var tag = row.Add(
            new Shape(Place.TopLeft(0, 0, 170, 46), Colour.White.ScaleAlpha(.16f), 8, Brush.DefaultSlant)
        );
        return new()
        {
            title = title,
            difficultyPlate = tag,
            difficulty = tag.AddLabel(Place.Fill(left: 12, right: 12), TextStyle.Note.InCapitals, TextAlign.Centre),
            resultTexts = [AddCounterLine(lines), AddCounterLine(lines)],
        };
    }

    public static Shape AddLine(StackLayout lines) =>
        lines.Add(new Shape(Place.TopLeft(0, 0, CounterLineWidth, CounterLineHeight), Colour.White.ScaleAlpha(.1f), 6));

    static PracticeResultText AddCounterLine(StackLayout lines)
    {
        var line = AddLine(lines);
        return new(
            line,
            line.AddLabel(Place.Fill(left: 28, right: 240), TextStyle.Row.InCapitals),
            line.AddLabel(Place.Right(28, 0, 200, CounterLineHeight), TextStyle.Number, TextAlign.Right)
        );
    }

    static Button AddContinueButton(Element buttons, Colour colour) =>
        buttons.AddButton(
            Place.Centre(0, 0, 640, ButtonHeight),
            "label_continue",
            ButtonStyle.Primary(colour).WithFontSize(48).WithIconAfterText("next") with
            {
                IconSize = 36,
            },
            () => CurrentGame.ResultClicked(quit: true)
        );

    static Button AddQuitButton(Element buttons) =>
        buttons.AddButton(
            Place.Left(0, 0, 520, ButtonHeight),
            "pratcise_quit",
            ButtonStyle.Dark,
            () => CurrentGame.ResultClicked(quit: true)
        );

    static Button AddRetryButton(Element buttons, Colour colour)
    {
        var button = buttons.AddButton(
            Place.Right(0, 0, 520, ButtonHeight),
            "pratcise_retry",
            ButtonStyle.Primary(colour).WithFontSize(48),
            () => CurrentGame.ResultClicked(quit: false)
        );
        button.Padding = 124; // leaves room for the energy cost
        return button;
    }

    static string GetHeaderKey(GameType gameType) =>
        gameType switch
        {
            GameType.DailyChallenge => "challenge_results",
            GameType.Copa or GameType.LoC or GameType.Euro => "copa_results",
            _ => "pratcise_results",
        };

    /// <summary>
    /// Animates the result: the ribbon opens and the disc is stamped on it, then the counters appear and finally the
    /// buttons.
    /// </summary>
    static void SetUpAnimations(PracticeResultUI window, Element page, Element disc, Element panel, Element buttons)
    {
        var machine = window.animator;
        machine.AddState("still");
        machine.AddState("show", AppearSeconds, at => Pose(at * AppearSeconds)).AddEvent(1, window.XpBarAnimEvent);
        machine.AddState("hide", DisappearSeconds, Leave).AddEvent(1, PracticeResultUI.ResultEventOut);
        machine.AddTransitionFromAny("show", machine.AddTrigger("show"));
        machine.AddTransitionFromAny("hide", machine.AddTrigger("hide"));
        machine.AddState("pause", AnimationTiming.SlideInSeconds, Pause);
        machine.AddTransitionFromAny("pause", machine.AddTrigger("showInstant"));

        // The panel is hidden while the user is asked whether to quit, since its edges would be visible around the question.
        machine.AddState("asking", AnimationTiming.PressSeconds, at => window.pausePanel.Alpha = 1 - at);
        machine.AddState("answered", AnimationTiming.ReleaseSeconds, at => window.pausePanel.Alpha = at);
        machine.AddTransitionFromAny("asking", machine.AddTrigger("ask"));
        machine.AddTransitionFromAny("answered", machine.AddTrigger("answer"));

        // The background stays until the loading screen appears, because the pitch behind it must not be seen again.
        void Leave(float at) => page.Alpha = 1 - at;

        void Pause(float at)
        {
            page.Alpha = 1;
            window.pauseCanvas.Alpha = Maths.InverseLerp(.2f, .7f, at); // the panel appears after the level's own texts have faded out
            window.pausePanel.Scale = new(.94f + .06f * AnimationTiming.EaseOut(at));
        }

        void Pose(float seconds)
        {
            page.Alpha = 1;
            window.resultCanvas.Alpha = Maths.InverseLerp(0, .15f, seconds);
            window.ribbon.Scale = new(
                MathF.Max(.01f, AnimationTiming.EaseOut(Maths.InverseLerp(.1f, .3f, seconds))),
                1
            );
            StampAnimation.AnimateElement(disc, seconds - .2f);
            panel.Alpha = Maths.InverseLerp(.4f, .6f, seconds);
            buttons.Alpha = Maths.InverseLerp(.6f, AppearSeconds, seconds);
            buttons.Shown = buttons.Alpha > 0;
        }
    }
}
