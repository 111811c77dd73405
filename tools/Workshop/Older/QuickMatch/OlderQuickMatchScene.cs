using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Development scene with the first version of the quick match window.</summary>
static class OlderQuickMatchScene
{
    const float TeamColumnWidth = 800;
    const float NameWidth = 560;
    const float BadgeAnimationSeconds = .2f;

    [DevelopmentScene("older quick match")]
    static void Build(Scene scene) =>
        PersistentCoroutine.RunInMenu(menu => OlderScreen.Open(menu, NewWindow(), "menu_quickmatch"));

    static QuickMatch NewWindow()
    {
        var canvas = OlderScreen.NewCanvas("Older quick match");
        var home = AddTeamColumn(canvas, TeamSelectType.Home);
        var away = AddTeamColumn(canvas, TeamSelectType.Away);
        var toggleButton = canvas.Add(new Button(Place.BottomLeft(140, 70, 400, 92), ""));
        var toggle = new TwoValueTextToggle
        {
            value0 = toggleButton.AddText(Place.Fill(), "quickmatch_nations", TextStyle.CardTitle, TextAlign.Centre),
            value1 = toggleButton
                .AddText(Place.Fill(), "quickmatch_clubs", TextStyle.CardTitle, TextAlign.Centre)
                .Hidden(),
        };
        toggleButton.Clicked += toggle.ToggleClicked;

        var window = new QuickMatch
        {
            mainCanvas = canvas,
            children = [home.teamSelectEffect, away.teamSelectEffect],
            homeSelect = home,
            awaySelect = away,
            teamTypeToggle = toggle,
        };
        canvas.AddButton(Place.BottomRight(140, 70, 400, 92), "button_random", ButtonStyle.Dark, window.Randomize);
        canvas.MainButton = canvas.AddButton(
            Place.Bottom(0, 60, 520, Spacing.MainButtonHeight),
            "pratcise_play",
            ButtonStyle.Primary(Colours.QuickMatch),
            window.PlayClicked
        );
        window.SwitchSide(TeamSelectType.Home);
        return canvas.Owner.Add(window);
    }

    static TeamSelectMenu AddTeamColumn(ScreenCanvas canvas, TeamSelectType side)
    {
        bool isHome = side == TeamSelectType.Home;
        var owner = new SceneObject($"{side} carousel");
        var column = canvas.Add(new Element(Place.Top(isHome ? -420 : 420, 140, TeamColumnWidth, 720)));
        var bg = column.Add(new Panel(Place.Fill()));
        column.AddButton(
            Place.Top(0, 32, 320, Spacing.SmallButtonHeight),
            isHome ? "match_home" : "match_away",
            ButtonStyle.Small,
            (QuickMatch window) => window.SwitchSide(side)
        );
        var logoBg = column.Add(new Glow(Place.Top(0, 70, 340, 340), Colours.Active));
        var logo = column.Add(new Image(Place.Top(0, 130, 220, 220)));

        var band = column.Add(new Element(Place.TopRow(376, 24, 24, 96)));
        var gradient = band.Add(new Shape(Place.Fill(), Fill.DownwardGradient(Colours.RoyalBlue, Colours.Active)));
        var effect = AddHighlight(owner, band);
        var slot = band.Add(new PressArea(Place.Centre(0, 0, NameWidth, 96)));
        var mask = slot.Add(new ScrollView(Place.Fill(), contentSize: default) { Enabled = false });
        var left = band.Add(Button.CreateIconButton(Place.Left(12, 0, 80, 72), "back", 36));
        var right = band.Add(Button.CreateIconButton(Place.Right(12, 0, 80, 72), "next", 36));

        var machine = new StateMachine();
        var turn = machine.AddTrigger("tocim");
        machine.AddState("still");
        machine.AddState("turn", BadgeAnimationSeconds, at => logo.Scale = new(at, 1));
        machine.AddTransitionFromAny("turn", turn);
        machine.AddTransitionAtEnd("turn", "still");

        var carousel = new TeamSelectMenu
        {
            type = side,
            bg = bg,
            teamLogo = logo,
            teamLogoBg = logoBg,
            stats = OlderScreen.AddRatings(column, Place.Bottom(0, 40, 600, 186)),
            shownWhenActive = [left, right, gradient, effect.glowTop, effect.glowBottom],
            container = mask.Content.Add(new Element(Place.Fill())),
            itemWidth = NameWidth,
            teamSelectEffect = effect,
            animator = owner.Add(machine),
        };
        left.Clicked += carousel.LeftClicked;
        right.Clicked += carousel.RightClicked;
        slot.Clicked += carousel.Clicked;
        return owner.Add(carousel);
    }

    static GradientButtonEffect AddHighlight(SceneObject owner, Element band)
    {
        return owner.Add(
            new GradientButtonEffect
            {
                leftEffect = AddGradient(-260),
                rightEffect = AddGradient(260),
                middleEffect = AddGradient(-90),
                glowTop = band.Add(new Shape(Place.TopRow(0, 0, 0, 4), Colours.Energy)),
                glowBottom = band.Add(new Shape(Place.BottomRow(0, 0, 0, 4), Colours.Energy)),
            }
        );

        Image AddGradient(float x) => band.Add(new Image(Place.Centre(x, 0, 220, 96), "glow") { Alpha = .5f });
    }
}
