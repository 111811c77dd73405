using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>
/// The quick match. Besides both teams' captains, it shows first the team lists, then the rosters, then the match settings.
/// </summary>
static partial class QuickMatchLayout
{
    static readonly Colour modeColour = Colours.QuickMatch;

    public static readonly Template Template = new("Quick match", Build);

    static void Build(SceneObject owner)
    {
        var menu = MainMenu.Instance;
        var stadium = new ScreenCanvas(owner, CanvasOrder.ScreenBackdrop);
        stadium.Add(Backdrop.Stadium(Photographs.Grandstand));
        var canvas = new QuickMatchCanvas(owner);

        var both = QuickMatchCanvas.TeamsLayer + QuickMatchCanvas.RostersLayer;
        var platesLeft = canvas.AddPart(-80, 0, both);
        var platesRight = canvas.AddPart(80, 0, both);
        var choice = canvas.AddPart(0, 80, both);
        var teamsLeft = canvas.AddPart(-80, 0, QuickMatchCanvas.TeamsLayer);
        var teamsRight = canvas.AddPart(80, 0, QuickMatchCanvas.TeamsLayer);
        var teamsBelow = canvas.AddPart(0, 80, QuickMatchCanvas.TeamsLayer);
        var rosterLeft = canvas.AddPart(-80, 0, QuickMatchCanvas.RostersLayer);
        var rosterRight = canvas.AddPart(80, 0, QuickMatchCanvas.RostersLayer);
        var rostersBelow = canvas.AddPart(0, 80, QuickMatchCanvas.RostersLayer);
        var settings = canvas.AddPart(0, 60, QuickMatchCanvas.SettingsLayer);

        var homeCaptain = AddCaptain(canvas, TeamSide.Home, rostersBelow);
        var awayCaptain = AddCaptain(canvas, TeamSide.Away, rostersBelow);
        var home = AddTeamSide(owner, TeamSelectType.Home, homeCaptain, platesLeft, teamsLeft, rosterLeft);
        var away = AddTeamSide(owner, TeamSelectType.Away, awayCaptain, platesRight, teamsRight, rosterRight);
        AddVersusText(rostersBelow);

        var choices = choice.Add(new StackLayout(Place.BottomLeft(60, 40, 1000, 72), gap: 14));
        var nations = AddTeamTypeButton(choices, "corner", size: 36);
        var clubs = AddTeamTypeButton(choices, "defend", size: 36);
        var random = AddTeamTypeButton(choices, "random", size: 34);
        var toRosters = AddContinueButton(owner, teamsBelow);
        var toSettings = AddContinueButton(owner, rostersBelow);
        var custom = AddSettings(owner, settings);

        canvas.MainButtons = [toRosters, toSettings, custom.playButton];
        var screen = new QuickMatchNew
        {
            Type = GameModeType.QuickMatch,
            mainMenu = menu,
            mainCanvas = canvas,
            subCanvases = [stadium],
            home = home,
            away = away,
            buttonsParent = choices,
            nationsButton = nations,
            clubsButton = clubs,
            randomButton = random,
            randomButtonAnimator = AddDecorativeAnimation(
                owner,
                "random",
                seconds: .35f,
                at => random.Scale = new(1 + .08f * Maths.Sin(at * MathF.PI))
            ),
            teamSelectButton = toRosters,
            rosterButton = toSettings,
            qmCustomization = custom,
            mainAnimator = owner.Add(canvas.BuildStateMachine()),
        };
        SubscribeToEvents(screen);
        owner.Add(screen);
    }

    static void AddVersusText(Element parent)
    {
        var versus = parent.AddLabel(
            Place.Top(0, 400, 200, 118),
            TextStyle.Banner.WithSize(118),
            TextAlign.Centre,
            modeColour
        );
        versus.Text = "VS";
        versus.Paragraph.OutlineWidth = 14;
        versus.Paragraph.OutlineColour = Colours.DarkBlue;
    }

    static void SubscribeToEvents(QuickMatchNew screen)
    {
        foreach (var side in (QuickMatchSide[])[screen.home, screen.away])
        {
            side.selected.mainMenu = screen.mainMenu;
            side.model.parent = screen;
            side.list.TeamClicked += screen.TeamClicked;
            side.previousGroupButton.Clicked += () => screen.SwitchGroup(side, increase: false);
            side.nextGroupButton.Clicked += () => screen.SwitchGroup(side, increase: true);
        }
        screen.randomButton.Clicked += screen.Randomize;
        SubscribeToEveryPress(screen.teamSelectButton, screen.ShowRosterClicked);
        SubscribeToEveryPress(screen.rosterButton, () => screen.ShowCustomization(force: false));
        SubscribeToEveryPress(screen.qmCustomization.playButton, screen.PlayClicked);
    }

    /// <summary>
    /// Calls the action for every press, even if the button is disabled, so that the screen can show why the press was
    /// refused.
    /// </summary>
    static void SubscribeToEveryPress(Button button, Action press)
    {
        button.Clicked += press;
        button.Refused += press;
    }

    static QuickMatchSide AddTeamSide(
        SceneObject owner,
        TeamSelectType type,
        QuickMatchPlayerModel captain,
        Element plates,
        Element lists,
        Element rosters
    )
    {
        bool mirrored = type == TeamSelectType.Away;
        Place Side(float x, float y, float width, float height) =>
            mirrored ? Place.TopRight(x, y, width, height) : Place.TopLeft(x, y, width, height);
        Place Column(float x, float top, float bottom, float width) =>
            mirrored ? Place.RightColumn(x, top, bottom, width) : Place.LeftColumn(x, top, bottom, width);
        float outwards = mirrored ? TextAlign.Right : TextAlign.Left;
        float inwards = mirrored ? TextAlign.Left : TextAlign.Right;

        var plate = plates.Add(
            new TeamPlate(
                Side(Spacing.ScreenMargin, Spacing.ContentTop, 540, 136),
                Fill.Gradient(mirrored ? 170 : 10, Colours.DarkBlue, Colours.RoyalBlue)
            )
        );
        var ornament = AddDecorativeAnimation(
            owner,
            mirrored ? "right" : "left",
            seconds: 1.1f,
            at => plate.ShineProgress = at
        );
        var captionText = plate.AddLabel(Side(160, 25, 270, 26), TextStyle.Caption, outwards, modeColour);
        var selected = new SceneObject("Selected team", owner.Transform).Add(
            new QuickMatchSelectedTeam
            {
                tienLogo = plate.Add(new FlagShadow(Side(30, 14, 108, 108))),
                logo = plate.Add(new Image(Side(30, 14, 108, 108))),
                teamName = plate.AddLabel(Side(160, 50, 250, 74), TextStyle.Title.WithSize(52), outwards, lines: 2),
                overall = plate.AddLabel(Side(430, 0, 80, 136), TextStyle.LargeNumber.WithSize(66), inwards),
            }
        );

        var group = lists.Add(new Element(Side(48, 282, 500, 68)));
        var previous = group.Add(Button.CreateIconButton(Place.Left(0, 0, 76, 64), "back", size: 32));
        var next = group.Add(Button.CreateIconButton(Place.Right(0, 0, 76, 64), "next", size: 32));
        previous.PairWith(next);
        var groupText = group.AddLabel(Place.Fill(left: 86, right: 86), TextStyle.Row, TextAlign.Centre);
        var panel = lists.Add(new Panel(Column(48, 360, 140, 500), plain: true));
        var list = panel.Add(new TeamList(Place.Inset(10), modeColour));

        var roster = rosters.Add(new Panel(Column(44, 280, 140, 452), plain: true));
        QuickMatchRosterPlayer[] lines =
        [
            .. Enumerable.Range(0, RosterEntry.TeamSize).Select(i => AddRosterLine(roster, i, mirrored)),
        ];

        return new(type)
        {
            model = captain,
            plateAnimator = ornament,
            captionText = captionText,
            selected = selected,
            groupText = groupText,
            list = list,
            previousGroupButton = previous,
            nextGroupButton = next,
            roster = lines,
        };
    }

    static QuickMatchRosterPlayer AddRosterLine(Panel roster, int index, bool mirrored)
    {
        Place FromEdge(float x, float width) => mirrored ? Place.Right(x, 0, width, 60) : Place.Left(x, 0, width, 60);

        var line = roster.Add(
            new QuickMatchRosterPlayer(Place.Row(index, RosterEntry.TeamSize)) { isOddLine = index % 2 == 1 }
        );
        line.posText = line.AddLabel(FromEdge(22, 56), TextStyle.RowNumber, TextAlign.Centre);
        line.nameText = line.AddLabel(
            FromEdge(100, 330),
            TextStyle.Row.WithSize(30),
            mirrored ? TextAlign.Right : TextAlign.Left
        );
        return line;
    }

    static QuickMatchPlayerModel AddCaptain(QuickMatchCanvas canvas, TeamSide side, Element rosters)
    {
        var place = side == TeamSide.Home ? canvas.Home : canvas.Away;
        float direction = side == TeamSide.Home ? -1 : 1;
        var kits = rosters.Add(
            new Button(Place.Bottom(direction * 223, 132, 312, 64), "", tint: null, fontSize: 30)
            {
                Role = TextRole.Label,
                Icon = "kit",
                IconSize = 38,
                Padding = 14,
            }
        );
        canvas.KitButtons.Add((kits, direction));
        var shop = place
            .AddIconButton(
                Place.Bottom(0, 300, 96, 84),
                "shop",
                iconSize: 46,
                place.MakeWindowAction((QuickMatchNew screen) => screen.GoToShop()),
                Colours.Shop
            )
            .Hidden();
        var model = PlayerView.Build(place, Place.Fill(), kits, shop, side, direction < 0 ? 14 : -16);
        place.Add(shop); // Draws the button in front of the captain.
        return model;
    }

    static Button AddTeamTypeButton(Element row, string icon, float size) =>
        row.Add(
            new Button(Place.TopLeft(0, 0, 0, 72).WithPivot(.5f, .5f), "", tint: null, fontSize: 34)
            {
                Icon = icon,
                IconSize = size,
                Padding = 36,
            }
        );

    /// <summary>A decorative animation that plays once each time its trigger is set.</summary>
    static StateMachine AddDecorativeAnimation(SceneObject owner, string trigger, float seconds, Action<float> move) =>
        owner.Add<StateMachine>(machine =>
        {
            machine.UsesUnscaledTime = true;
            var play = machine.AddTrigger(trigger);
            var rest = machine.AddTrigger(QuickMatchNew.ResetTrigger);
            machine.AddState("still", 0, _ => move(0));
            machine.AddState(trigger, seconds, move);
            machine.AddTransitionFromAny("still", rest);
            machine.AddTransitionFromAny(trigger, play);
            machine.AddTransitionAtEnd(trigger, "still");
        });

    static Button AddContinueButton(SceneObject owner, Element parent)
    {
        var button = parent.Add(
            new Button(Place.BottomRight(70, 28, 420, 92), "", modeColour, fontSize: 52)
            {
                Icon = "next",
                IsIconAfterText = true,
                HasShine = true,
            }
        );
        owner.Localize(button, "label_continue");
        return button;
    }
}
