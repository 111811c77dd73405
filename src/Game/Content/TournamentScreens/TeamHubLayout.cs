using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>The team hub: the squad with its formation or statistics, beside the next match or the final result.</summary>
static class TeamHubLayout
{
    const float SidePanelWidth = 500;
    const float SquadWidth = 580;
    const float HeaderHeight = 86;
    const float HeaderButtonHeight = 64;

    /// <param name="owner">The object of the season's or the tournament's screen.</param>
    public static UserProfileDetail Build(SceneObject owner, Colour colour, HelpWindowContext help)
    {
        var canvas = new ScreenCanvas(owner, CanvasOrder.ScreenPanel);
        var all = canvas.Add(
            new Element(
                Place.Fill(Spacing.ScreenMargin, Spacing.ContentTop, Spacing.ScreenMargin, Spacing.BottomMargin)
            )
        );
        var main = Place.Fill(right: SidePanelWidth + Spacing.PanelGap);

        var normal = all.Add(new Element(main));
        var squad = normal.Add(new Panel(Place.RightColumn(0, 0, 0, SquadWidth), plain: true));
        var detailed = all.Add(new Panel(main, plain: true));
        detailed.AddText(
            PlaceOfColumnHeader(columnFromRight: 3),
            "table_played",
            TextStyle.Caption.InCapitals,
            TextAlign.Centre
        );

        var side = all.Add(new Panel(Place.RightColumn(0, 0, 100, SidePanelWidth)));
        var next = side.Add(new Element(Place.Fill()));
        next.AddLabel(Place.Centre(0, -74, 200, 100), TextStyle.Banner.WithSize(84), TextAlign.Centre).Text = "VS";
        all.AddHelpButton(Place.BottomRight(6, 0, 88, Spacing.SmallButtonHeight), help);

        return owner.Add(
            new UserProfileDetail
            {
                mainCanvas = canvas,
                formation = DefinitionFiles.LoadRequired<FormationSO>("formations/4-4-2"),
                color = colour,
                titles =
                [
                    squad.AddLabel(Place.TopRow(0, 30, 170, HeaderHeight), TextStyle.CardTitle),
                    detailed.AddLabel(Place.TopRow(0, 128, 660, HeaderHeight), TextStyle.CardTitle),
                ],
                normalWindow = normal,
                formationPicture = normal.Add(new FormationPicture(Place.Fill(right: SquadWidth + Spacing.PanelGap))),
                squadContents = squad.Add(new Element(Place.Fill(top: HeaderHeight))),
                openButton = squad.AddIconButton(
                    Place.TopRight(22, 11, 124, HeaderButtonHeight),
                    "season",
                    iconSize: 38,
                    squad.MakeWindowAction((UserProfileDetail hub) => hub.OpenDetailedWindow())
                ),
                detailedWindow = detailed,
                squadDetailedContents = detailed.Add(new Element(Place.Fill(top: HeaderHeight))),
                closeButton = detailed.AddIconButton(
                    Place.TopLeft(24, 11, 80, HeaderButtonHeight),
                    "shirt",
                    iconSize: 36,
                    detailed.MakeWindowAction((UserProfileDetail hub) => hub.CloseDetailedWindow())
                ),
                sortButtons = AddSortButtons(detailed),
                nextMatchPanel = next,
                homeTeam = next.Add(new Image(Place.Centre(0, -240, 216, 216))),
                awayTeam = next.Add(new Image(Place.Centre(0, 92, 216, 216))),
                playButton = AddPlayButton(next, colour),
                startNewButton = all.AddStartOverButton(Place.BottomRight(114, 0, 372, Spacing.SmallButtonHeight)),
                completed = AddFinalStanding(side, colour),
                entryAnimation = () =>
                {
                    normal.SlideIn(-80, 0);
                    side.SlideIn(80, 0);
                },
            }
        );
    }

    static Button AddPlayButton(Element next, Colour colour) =>
        next.AddButton(
            Place.Bottom(0, 48, 388, Spacing.MainButtonHeight),
            "pratcise_play",
            ButtonStyle.Primary(colour).WithIcon("play"),
            (FixtureScreen screen) => screen.PlayClicked()
        );

    static Place PlaceOfColumnHeader(int columnFromRight) =>
        Place.TopRight(
            UserProfileDetailRow.ColumnsRightMargin + columnFromRight * UserProfileDetailRow.ColumnWidth + 3,
            11,
            UserProfileDetailRow.ColumnWidth - 6,
            HeaderButtonHeight
        );

    static Dictionary<SquadOrder, Button> AddSortButtons(Element head) =>
        new()
        {
            [SquadOrder.Goals] = AddSortButton(head, columnFromRight: 2, "challenge_result_goals", SquadOrder.Goals),
            [SquadOrder.Assists] = AddSortButton(head, columnFromRight: 1, "table_assists", SquadOrder.Assists),
            [SquadOrder.Points] = AddSortButton(head, columnFromRight: 0, "table_points", SquadOrder.Points),
        };

    static Button AddSortButton(Element head, int columnFromRight, string key, SquadOrder order)
    {
        var style = new ButtonStyle
        {
            FontSize = 26,
            IconSize = 20,
            IsIconAfterText = true,
        };
        var button = head.AddButton(
            PlaceOfColumnHeader(columnFromRight),
            key,
            style,
            (UserProfileDetail hub) => hub.Sort(order)
        );
        button.Padding = 10;
        button.IconGap = 6;
        button.Clicked += AudioManager.PlayClick;
        return button;
    }

    static FinalStandingPanel AddFinalStanding(Element side, Colour colour)
    {
        const float Width = 420;
        var panel = side.Add(new Element(Place.Centre(0, 0, SidePanelWidth, 800)));
        panel.Add(new Glow(Place.Top(0, 110, 440, 440), colour.ScaleAlpha(.35f)));
        panel.Add(new Shape(Place.Top(0, 48, 388, 8), colour, radius: 2, Brush.DefaultSlant));
        panel.Add(new Shape(Place.Top(0, 160, 388, 8), colour, radius: 2, Brush.DefaultSlant));
        return new FinalStandingPanel
        {
            panel = panel,
            title = panel.AddLabel(Place.Top(0, 60, Width, 96), TextStyle.Title, TextAlign.Centre),
            logo = panel.Add(new Image(Place.Top(0, 204, 256, 256))),
            finalPos = panel.AddLabel(Place.Top(0, 500, Width, 96), TextStyle.LargeRow, TextAlign.Centre, lines: 2),
            position = panel.AddLabel(Place.Top(0, 580, Width, 150), TextStyle.Banner, TextAlign.Centre, colour),
            cupPicture = panel.Add(new PhotographImage(Place.Top(0, 576, Width, 200)) { Kind = ImageKind.Fitted }),
            PositionFontSize = 132,
        };
    }
}
