using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>
/// The panel of a paused level, with its counters and the sound switch. For a challenge it also lists what each rank
/// requires.
/// </summary>
static class LevelPauseLayout
{
    const float ContentWidth = 760;

    static PratciseGame CurrentGame => PratciseGame.Instance!;

    public static Panel AddPanel(Element parent, bool isChallenge, Colour modeColour)
    {
        var panel = parent.Add(new Panel(Place.Centre(0, 30, 860, isChallenge ? 860 : 630)));
        var badge = panel.Add(new Shape(Place.Top(0, -64, 132, 120), modeColour, 16, Brush.DefaultSlant));
        badge.Add(new Image(Place.Centre(0, 0, 68, 68), "pause", Colours.DarkBlue));
        panel.AddText(Place.Top(0, 76, 700, 44), "pause_title", TextStyle.CardTitle, TextAlign.Centre, modeColour);
        return panel;
    }

    public static LevelSummary AddSummary(Panel panel)
    {
        var lines = panel.Add(new StackLayout(Place.Top(0, 224, ContentWidth, 136), 4, isVertical: true, .5f));
        return LevelResultLayout.AddSummary(panel, Place.Top(0, 124, ContentWidth, 76), TextStyle.PanelTitle, lines);
    }

    public static PratciseResultRequirements AddRequirements(Panel panel, bool isChallenge)
    {
        var list = panel.Add(
            new StackLayout(Place.Top(0, 384, ContentWidth, 210), 4, isVertical: true) { Shown = isChallenge }
        );
        var ranks = new CareerModeInfoRank[Core.MaxStars];
        var stars = new Element[Core.MaxStars];
        for (int i = 0; i < Core.MaxStars; i++)
        {
            var line = LevelResultLayout.AddLine(list);
            ranks[i] = new(
                line.AddLabel(Place.Right(84, 0, 120, 50), TextStyle.RowNumber, TextAlign.Right),
                line.AddLabel(Place.Left(28, 0, 520, 50), TextStyle.Row),
                line.Add(new Image(Place.Right(28, 0, 44, 44), "medal", Colours.Reward))
            );
            stars[i] = line.Add(new Element(Place.Fill()));
            for (int star = 0; star <= i; star++)
            {
                stars[i].Add(new Image(Place.Right(28 + 48 * star, 0, 44, 44), "colour-star"));
            }
        }
        return new() { ranks = ranks, starsObj = stars };
    }

    public static Button AddButtons(Panel panel, Colour modeColour)
    {
        const float ResumeHeight = 88;
        const float Gap = 24;
        PauseButtonsLayout.Add(
            panel,
            Place.Bottom(0, Spacing.PanelPadding + ResumeHeight + Gap, ContentWidth, 72),
            ConfirmWindowContext.Level
        );
        return panel.AddButton(
            Place.Bottom(0, Spacing.PanelPadding, ContentWidth, ResumeHeight),
            "button_resume",
            ButtonStyle.Primary(modeColour).WithFontSize(48),
            () => CurrentGame.ResumeClicked()
        );
    }
}
