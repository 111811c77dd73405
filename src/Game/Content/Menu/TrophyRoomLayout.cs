using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The scene of the trophy room, with three tabs and a row of trophies for each tab.</summary>
static class TrophyRoomLayout
{
    const float ShelfSideMargin = 310;
    const float TrophySize = 520;
    const float TabWidth = 400;
    const float SeparatorWidth = 120;
    const int EventsTabIndex = 2;

    /// <summary>Y position at which the wall meets the floor, a little behind the trophies.</summary>
    const float HorizonY = TrophyStand.FloorOffsetY - 56;

    static readonly Colour ceilingColour = Backdrop.Blue.Last;

    static readonly (string Key, string Icon)[] tabs =
    [
        ("gamemode_basics", "career"),
        ("gamemode_challenges", "clock"),
        ("label_events", "trophy"),
    ];

    public static void Build(Scene scene)
    {
        var owner = new SceneObject("Trophy room");
        var canvas = new ScreenCanvas(owner);
        canvas.Add(
            new Shape(
                Place.Fill(),
                Fill.DownwardGradient(ceilingColour, Backdrop.Blue.Middle, Backdrop.Blue.Middle, .72f)
            )
        );
        var floor = Place.Band(.5f, 1).WithOffsets(new(0, HorizonY), default);
        canvas.Add(new Shape(floor, Fill.DownwardGradient(Backdrop.Blue.First, new(3, 10, 72))));
        var confetti = canvas.Add(new Confetti());
        var lists = canvas.Add(new Element(Place.Fill()));

        // Covers the upper ends of the cones of light, so that these begin below the header and the tabs.
        canvas.Add(
            new Shape(
                Place.TopRow(0, 0, 0, 380),
                Fill.DownwardGradient(ceilingColour, ceilingColour, ceilingColour.ScaleAlpha(0), .45f)
            )
        );
        owner.Add(
            new Trophies3
            {
                mainCanvas = canvas,
                confetti = confetti,
                shelves = [.. tabs.Select((_, index) => AddShelf(canvas, lists, index))],
            }
        );
    }

    static int TabIndexOf(TrophyDefinition trophy) =>
        trophy.Type switch
        {
            GameType.Pratcise => 0,
            GameType.DailyChallenge => 1,
            _ => EventsTabIndex,
        };

    static TrophyShelf AddShelf(ScreenCanvas canvas, Element lists, int index)
    {
        var list = lists.Add(new ScrollView(Place.Fill(), new(1, 0)));
        var trophies = new List<Trophy>();
        float x = ShelfSideMargin;
        foreach (var definition in Database.Trophies.AllTrophies)
        {
            if (definition is not { DisplayObject: not null, Hidden: false } || TabIndexOf(definition) != index)
            {
                continue;
            }
            bool isFirstOfMode =
                index == EventsTabIndex && definition.Type != trophies.LastOrDefault()?.definition.Type;
            x += isFirstOfMode ? SeparatorWidth : 0;
            var trophy = AddTrophy(list, x, definition);
            trophies.Add(trophy);
            if (isFirstOfMode)
            {
                // The separator is part of the trophy's stand, so that both slide in together. On its own, it would
                // cover trophies that slide past.
                trophy.stand.Add(new TrophySeparator(-SeparatorWidth / 2)).SetText(definition.Type);
            }
            x += TrophyStand.Width;
        }
        list.Content.Place = list.Content.Place with { Size = new(x - TrophyStand.Width + ShelfSideMargin, 0) };

        var tabPlace = Place.Top((index - 1) * (TabWidth + 14), 122, TabWidth, 68);
        var tab = canvas.Owner.Localize(
            canvas.Add(new Tab(tabPlace, "", Colours.Shop, tabs[index].Icon)),
            tabs[index].Key
        );
        return new TrophyShelf
        {
            Tab = tab,
            Mark = tab.Add(new AttentionBadge(Place.TopRight(-4, -16, 52, 52), "!")),
            List = list,
            Trophies = trophies,
        };
    }

    public static Trophy AddTrophy(ScrollView list, float x, TrophyDefinition definition)
    {
        var stand = list.Content.Add(new TrophyStand(x));
        var holder = stand.Add(
            new Element(Place.Centre(0, TrophyStand.FloorOffsetY - TrophySize * .44f, TrophySize, TrophySize))
        );
        var figure = TrophyFigure.CreateIn(holder);

        // With keys or a gamepad, the focus moves from name to name, which scrolls the shelf along.
        var nameplate = stand.Add(new InvisibleFocusTarget(Place.Centre(0, TrophyStand.FloorOffsetY + 78, 440, 56)));
        nameplate.Clicked += () => list.ScrollIntoView(stand);
        return figure.Object.Add(
            new Trophy
            {
                definition = definition,
                stand = stand,
                figure = figure,
                nazov = nameplate.AddLabel(Place.Fill(), TextStyle.CardTitle, TextAlign.Centre),
                padlock = holder.Add(new Image(Place.Centre(0, 0, 84, 84), "lock", Colours.LockedIcon)),
                twinkles = holder.Add(new Twinkles(Place.Fill(40, 20, 40, 60))),
                claimButton = stand.AddButton(
                    Place.Centre(0, TrophyStand.FloorOffsetY + 168, 320, 84),
                    "mainmenu_reward_claim",
                    ButtonStyle.Primary(Colours.Shop).WithFontSize(46),
                    AudioManager.PlayClick
                ),
            }
        );
    }
}
