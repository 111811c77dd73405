using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The team selection: the captain between the grid of teams and the roster, or beside the team's record.</summary>
static class TeamSelectionLayout
{
    const float RosterWidth = 568;
    const float RecordWidth = 904;

    // Places of the team plate, the roster and the main button, here and in the team editor.
    public static readonly Place TeamPlatePlace = Place.TopRight(60, Spacing.ContentTop, RosterWidth - 12, 136);
    public static readonly Place RosterPlace = Place.RightColumn(Spacing.ScreenMargin, 284, 180, RosterWidth);
    public static readonly Place MainButtonPlace = Place.BottomRight(80, Spacing.BottomMargin, 524, 98);

    static readonly Place footballerPlaceBesideTeamGrid = Place.Centre(-16, 0, 590, 860);
    static readonly Place footballerPlaceBesideRecord = Place.Centre(-490, 40, 590, 860);

    public static TeamSelection Build(MainMenu menu)
    {
        var owner = new SceneObject("Team selection");
        var stadium = new ScreenCanvas(owner, CanvasOrder.ScreenBackdrop);
        stadium.Add(Backdrop.Stadium(Photographs.Grandstand));
        var stand = stadium.Add(new Element(footballerPlaceBesideTeamGrid));
        var choice = new ScreenCanvas(owner);
        var info = new ScreenCanvas(owner);

        var grid = choice.Add(
            new TeamGrid(
                Place.LeftColumn(Spacing.ScreenMargin, Spacing.ContentTop, Spacing.BottomMargin, TeamGrid.Width)
            )
        );
        var roster = choice.Add(new TeamRoster(RosterPlace));
        var kitButton = PlayerView.AddKitButton(choice, Place.Bottom(-16, 56, 400, 76));
        var shopButton = PlayerView.AddShopButton(
            choice,
            Place.Bottom(-16, 160, 380, 80),
            choice.MakeWindowAction((TeamSelection screen) => screen.GoToShop())
        );

        var record = info.Add(new Panel(Place.Right(Spacing.ScreenMargin, 42, RecordWidth, 500)));
        var continueButton = AddButtonsBelowRecord(info);

        var selection = new TeamSelection
        {
            mainMenu = menu,
            mainCanvas = stadium,
            playerModel = PlayerView.Build(stand, Place.Fill(), kitButton, shopButton, TeamSide.Home, yaw: 14),
            moveModelBesideTeamChoice = choosing =>
                stand.Place = choosing ? footballerPlaceBesideTeamGrid : footballerPlaceBesideRecord,
            teamSelectCanvas = choice,
            grid = grid,
            roster = roster,
            team = AddTeamPlate(choice, TeamPlatePlace, menu),
            acceptButton = choice.AddButton(
                MainButtonPlace,
                "season_choose",
                NextButtonStyle,
                (TeamSelection screen) => screen.AcceptClicked()
            ),
            infoCanvas = info,
            infoTeam = AddTeamPlate(info, Place.Right(70, -304, RecordWidth - 24, 136), menu),
            roundText = record.AddLabel(Place.TopRow(44, 44, 44, 90), TextStyle.Headline, TextAlign.Centre),
            wins = AddRecordRow(record, 0, "label_wins"),
            draws = AddRecordRow(record, 1, "label_draws"),
            losses = AddRecordRow(record, 2, "label_losses"),
            continueButton = continueButton,
            entryAnimation = () =>
            {
                grid.SlideIn(-80, 0);
                roster.SlideIn(80, 0);
                record.SlideIn(80, 0);
            },
        };
        selection.playerModel.parent = selection;
        return owner.Add(selection);
    }

    /// <summary>Adds the buttons below the team's record, and returns "Continue", which has the focus at first.</summary>
    static Button AddButtonsBelowRecord(ScreenCanvas info)
    {
        var goOn = info.AddButton(
            Place.Right(80, 402, 494, 132),
            "label_continue",
            NextButtonStyle,
            (TeamSelection screen) => screen.ContinueClicked()
        );
        info.MainButton = goOn;
        info.AddButton(
            Place.Right(620, 358, 330, 72),
            "home_team",
            ButtonStyle.Small.WithIcon("shirt"),
            (TeamSelection screen) => screen.TeamHubClicked()
        );
        info.AddButton(
            Place.Right(620, 446, 330, 72),
            "label_startnew",
            ButtonStyle.Small.WithIcon("repeat"),
            (TeamSelection screen) => screen.ShowConfirmWindow()
        );
        return goOn;
    }

    /// <summary>Adds a slanted plate with the crest, region, name and strength of a team.</summary>
    public static QuickMatchSelectedTeam AddTeamPlate(Element parent, Place place, MainMenu menu)
    {
        var plate = parent.Add(new TeamPlate(place, Fill.Gradient(10, Colours.DarkBlue, Colours.RoyalBlue)));
        return new SceneObject("Selected team", ScreenCanvas.OwnerOf(parent).Transform).Add(
            new QuickMatchSelectedTeam
            {
                mainMenu = menu,
                tienLogo = plate.Add(new FlagShadow(Place.Left(30, 0, 108, 108))),
                logo = plate.Add(new Image(Place.Left(30, 0, 108, 108))),
                group = plate.AddLabel(Place.TopRow(20, 160, 120, 28), TextStyle.Caption, colour: Colours.Career),
                teamName = plate.AddLabel(Place.TopRow(48, 160, 120, 76), TextStyle.Title, lines: 2),
                overall = plate.AddLabel(
                    Place.Right(30, 0, 84, 100),
                    TextStyle.HugeNumber.WithSize(66),
                    TextAlign.Right
                ),
            }
        );
    }

    static ButtonStyle NextButtonStyle => ButtonStyle.Primary(Colours.Career).WithIconAfterText("next");

    static TeamStat AddRecordRow(Panel record, int index, string key)
    {
        var ground = Colours.RowBackground(index);
        var row = record.Add(new Shape(Place.TopRow(168 + index * 96, 44, 44, 92), ground, radius: 6));
        return new TeamStat
        {
            statName = row.AddText(Place.Fill(left: 36, right: 200), key, TextStyle.LargeRow.InCapitals),
            statValue = row.AddLabel(Place.Right(36, 0, 140, 92), TextStyle.LargeNumber, TextAlign.Right),
        };
    }
}
