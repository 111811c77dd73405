using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>
/// The row above a level: hint button and counters on the left, clock in the centre, stars and pause on the right.
/// </summary>
static class LevelHudLayout
{
    const float Top = 30;
    const float Height = 84;
    const float SpaceBetweenCounters = 12;
    const float ButtonWidth = 100;
    const float CountersX = Spacing.ScreenMargin + ButtonWidth + SpaceBetweenCounters;

    static PratciseGame CurrentGame => PratciseGame.Instance!;

    public static LevelHud Build(Colour modeColour)
    {
        var owner = new SceneObject("Level counters");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Score) { TakesFocus = false };
        ScoreLayout.AddPauseButton(canvas, () => CurrentGame.PauseClicked());
        var left = canvas.Add(new StackLayout(Place.TopLeft(CountersX, Top, 680, Height), SpaceBetweenCounters));

        // The hint button is added after the counters, so that its key hint is drawn over their corner.
        var hint = canvas.AddIconButton(
            Place.TopLeft(Spacing.ScreenMargin, Top, ButtonWidth, Height),
            "help",
            48,
            () => CurrentGame.HintClicked()
        );
        hint.TakesFocus = false;
        hint.Add(new ShortcutBadge("H", "LB", Colour.White) { Scale = new(.8f) });

        var right = canvas.Add(
            new StackLayout(Place.TopRight(CountersX, Top, 680, Height), SpaceBetweenCounters, align: 1)
        );
        var clock = canvas.Add(new Shape(Place.Top(0, Top, 200, Height), Colour.White, 12, Brush.DefaultSlant));
        return owner.Add(
            new LevelHud
            {
                horneUi = canvas,
                objectives = AddCounter(left, "target", "pratcise_objectives", modeColour, Colours.DarkBlue),
                goals = AddCounter(left, "goal", "challenge_result_goals", modeColour, Colours.DarkBlue),
                attempts = AddCounter(left, "repeat", "pratcise_attempts", Colours.Dark, Colour.White),
                score = AddCounter(right, "medal", "challenge_type_score", Colours.Dark, Colour.White),
                challengeStars = right.Add(new PratciseChallengeStars(Place.TopLeft(0, 0, 286, Height))),
                timeCanvas = clock,
                timerBg = clock.Add(new Shape(Place.Fill(), Colours.Alert, 12, Brush.DefaultSlant)),
                timerText = clock.AddLabel(Place.Fill(), TextStyle.LargeNumber, TextAlign.Centre),
            }
        );
    }

    /// <summary>
    /// Builds a bubble relative to the upper left corner, so that it stays below the hint button in a window of any shape.
    /// </summary>
    public static PratciseBubble BuildBubble(string name, bool isModal)
    {
        var owner = new SceneObject(name);
        var canvas = new ScreenCanvas(owner, CanvasOrder.Hint) { TakesFocus = false, Modal = isModal };
        var bubble = PratciseBubbleLayout.Build(
            owner,
            canvas,
            canvas.Add(new Element(Place.TopLeft(Spacing.ScreenMargin - 20, 20, 0, 0)))
        );
        bubble.horizontalPadding = 44;
        bubble.verticalPadding = 30;
        bubble.keepsSmallLetters = true;
        bubble.contents.Paragraph.FontSize = 36;
        return bubble;
    }

    public static PlayerNameDisplayDC BuildPlayerNameDisplay()
    {
        var owner = new SceneObject("Ladder name");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.PlayerMarkers, shown: true);
        var name = PlayerMarksLayout.AddName(canvas, Colour.White);
        name.Paragraph.IgnoresMarkup = true;
        return owner.Add(new PlayerNameDisplayDC { playerName = name });
    }

    static HudCounter AddCounter(StackLayout row, string icon, string key, Colour background, Colour foreground)
    {
        const float textStart = 86;
        const float textWidth = 150;
        var counter = row.Add(new HudCounter(Place.TopLeft(0, 0, 256, Height), background));
        counter.Add(new Image(Place.Left(28, 0, 44, 44), icon, foreground));
        counter.AddText(
            Place.TopLeft(textStart, 6, textWidth, 26),
            key,
            TextStyle.Caption.WithSize(22).InCapitals,
            colour: foreground
        );
        counter.NumberLabel = counter.AddLabel(
            Place.Left(textStart, 12, textWidth, 54),
            TextStyle.Number.WithSize(48),
            colour: foreground
        );
        return counter;
    }
}
