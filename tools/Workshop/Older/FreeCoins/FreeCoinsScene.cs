/*
 * Builds a screen with the ladder of rewards on the left and its button and timer on the right.
 * Open creates the elements and hands them to a RewardedAdCycle, which holds the logic and calls
 * AddStep for each step it needs. LadderWindow ties the two together, so that showing or hiding
 * the screen also starts or stops the ladder.
 */
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Development scene that shows the ladder of free coins on a separate screen.</summary>
static class FreeCoinsScene
{
    const float LadderStepWidth = 520;
    /// <summary>
    /// With steps 147 apart in RewardedAdCycle, this height leaves gaps of 8, and five steps take 4
    /// * 147 + 139 = 727 of the panel's 820.
    /// </summary>
    const float LadderStepHeight = 139;

    [DevelopmentScene("free coins")]
    static void Build(Scene scene) => PersistentCoroutine.RunInMenu(Open);

    static void Open(MainMenu menu)
    {
        var canvas = OlderScreen.NewCanvas("Free coins");
        var owner = canvas.Owner;
        var panel = canvas.Add(new Panel(Place.Centre(-300, 40, LadderStepWidth + 80, 820)));
        // The steps get an element of their own, added before the selector and the mask, so that
        // steps created later by Init still lie beneath both.
        var rungs = panel.Add(new Element(Place.Fill()));
        var selector = panel.Add(new Element(Place.Centre(0, 0, LadderStepWidth, LadderStepHeight)));
        selector.Add(new Image(Place.Left(12, 0, 56, 56), "next", Colours.Shop));
        var mask = panel.Add(new Shape(Place.Fill(), Colours.Night.ScaleAlpha(.8f), radius: 8));
        var buttonPlace = Place.Centre(340, 40, 520, Spacing.MainButtonHeight);
        // The handler takes the cycle as its parameter, since the ladder is created only below and
        // itself needs this button.
        canvas.MainButton = canvas.AddButton(
            buttonPlace,
            "watch_ad",
            ButtonStyle.Primary(Colours.Shop),
            (RewardedAdCycle cycle) => cycle.BoostClicked()
        );
        // The loading icon shares the button's centre, as the ladder shows at most one of the two
        // at a time.
        var ladder = owner.Add(
            new RewardedAdCycle
            {
                timerText = canvas.AddLabel(Place.Centre(340, 150, 400, 60), TextStyle.LargeRow, TextAlign.Centre),
                timerIcon = canvas.Add(new Image(Place.Centre(110, 150, 44, 44), "clock")),
                mask = mask,
                maskTimerText = mask.AddLabel(Place.Fill(), TextStyle.HugeNumber, TextAlign.Centre),
                selector = selector,
                newStage = y => AddStep(rungs, y),
                buttonObj = canvas.MainButton,
                loadingIcon = canvas.Add(new Image(Place.Centre(340, 40, 72, 72), "repeat")),
                bublinka = BublinkaLayout.Build(owner, buttonPlace),
            }
        );
        // Creates the steps and loads the saved state, so it has to run before the window is
        // shown, which draws both.
        ladder.Init(menu);
        OlderScreen.Open(
            menu,
            owner.Add(new LadderWindow { mainCanvas = canvas, Ladder = ladder }),
            "label_free_coins"
        );
    }

    static RewardedAdCycleStage AddStep(Element ladder, float y)
    {
        // Clear only at first: the fill comes from SetState when the ladder is drawn.
        var bg = ladder.Add(new Shape(Place.Centre(0, y, LadderStepWidth, LadderStepHeight), Colour.Clear, radius: 6));
        // The new shape is already among the children here, so the first step is named stage1.
        return new SceneObject($"stage{ladder.Children.Count}").Add(
            new RewardedAdCycleStage
            {
                bg = bg,
                text = bg.AddLabel(Place.Centre(0, 0, 200, 80), TextStyle.LargeNumber, TextAlign.Centre),
                coinsImage = bg.Add(new Image(Place.Centre(-100, 0, 72, 72), "colour-coin")),
                doneObj = bg.Add(new Image(Place.Centre(90, 0, 64, 64), "check", Colours.Claim)),
            }
        );
    }

    sealed class LadderWindow : MenuWindow
    {
        public required RewardedAdCycle Ladder { get; init; }

        public override void Show()
        {
            base.Show();
            Ladder.Show();
        }

        public override void Hide()
        {
            // Reverses the order of Show: the ladder stops first, which ends a running claim and
            // frees the menu's buttons before the window goes.
            Ladder.Hide();
            base.Hide();
        }
    }
}
