using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The scene in which a trophy is handed over.</summary>
static class RewardScreenLayout
{
    const float TrophySize = 720;
    const float TrophyY = -130;
    const float FloorRingY = 185;

    static readonly string[] unlocked =
    [
        "menu_quickmatch",
        "menu_userprofile",
        "menu_dailyquests",
        "menu_tournament",
        "menu_season",
        "gamemode_challenges",
        "gamemode_copa",
        "gamemode_loc",
        "gamemode_euro",
    ];

    public static void Build(Scene scene)
    {
        var parts = new CelebrationParts("Reward screen");
        var cyan = CelebrationParts.Cyan;
        var behind = parts.Content.Add(new Element(Place.Fill()));
        var glow = behind.Add(new Glow(Place.Centre(0, TrophyY, 1300, 1300), cyan.ScaleAlpha(.7f)));
        var splendour = CelebrationParts.AddRays(behind, TrophyY).Hidden();
        splendour.Add(new Twinkles(Place.Centre(0, TrophyY, 900, 720)));
        var confetti = parts.Content.Add(new Confetti());

        var stage = parts.Content.Add(new Element(Place.Fill()));
        AddFloorRing(stage, 660, cyan);
        AddFloorRing(stage, 840, cyan.ScaleAlpha(.35f));
        var trophy = TrophyFigure.CreateIn(stage.Add(new Element(Place.Centre(0, TrophyY, TrophySize, TrophySize))));
        var name = stage.Add(new WingedTitle(Place.Centre(0, 320, 900, 140), fontSize: 120, cyan).Hidden());
        var prompt = stage.AddText(Place.Centre(0, 400, 900, 70), "tap_continue", TextStyle.Title, TextAlign.Centre);
        parts.Canvas.Owner.Add(new PulseAnimation { element = prompt });

        var unlocks = AddUnlocks(parts.Content).Hidden();
        var button = parts.AddContinueButton(parts.Content, default, cyan);
        parts.Canvas.Owner.Add(
            new RewardScreen
            {
                mainCanvas = parts.Canvas,
                content = parts.Content,
                confetti = confetti,
                continueButton = button,
                trophy = trophy,
                trophyName = name,
                fullGlow = glow,
                raysAndSparks = splendour,
                flash = parts.Content.Add(new Shape(Place.Fill(), Colour.White) { Alpha = 0 }),
                tapPrompt = prompt.Hidden(),
                reward = unlocks,
                moveTrophyAside = besideList =>
                {
                    stage.Place = Place.Fill() with { Position = besideList ? new(-360, 50) : default };
                    behind.Place = stage.Place;
                    button.Place = besideList ? Place.Centre(582, 440, 560, 100) : Place.Centre(0, 456, 440, 92);
                },
            }
        );
    }

    static void AddFloorRing(Element stage, float width, Colour colour) =>
        stage.Add(
            new Ring(Place.Centre(0, FloorRingY, width, width), colour, width: 14, gapDegrees: 0)
            {
                Scale = new(1, .14f),
            }
        );

    static Panel AddUnlocks(Element parent)
    {
        var panel = parent.Add(new Panel(Place.Centre(582, -62, 644, 844)));
        var title = panel.AddLabel(
            Place.Top(0, 40, 556, 40),
            TextStyle.Row.InCapitals,
            TextAlign.Centre,
            CelebrationParts.Cyan
        );
        title.Text = Loc.GetLabelled("mainmenu_reward");
        panel.AddText(
            Place.Top(0, 82, 556, 84),
            "levelup_unlocked",
            TextStyle.Headline,
            TextAlign.Centre,
            Colours.Reward
        );
        foreach (var (index, key) in unlocked.Index())
        {
            var ground = Colours.RowBackground(index);
            var row = panel.Add(new Shape(Place.Top(0, 184 + index * 69, 556, 66), ground, radius: 6));
            row.AddText(Place.Fill(left: 16, right: 16), key, TextStyle.LargeRow, TextAlign.Centre);
        }
        return panel;
    }
}
