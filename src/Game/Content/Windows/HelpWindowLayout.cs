using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The popup that explains the columns of a table.</summary>
static class HelpWindowLayout
{
    const float RowHeight = 62;

    public static readonly Template Template = new("HelpWindow", Build);

    static readonly (string ShortKey, string LongKey)[] tableColumns =
    [
        ("table_p", "table_played"),
        ("table_w", "label_wins"),
        ("table_d", "label_draws"),
        ("table_l", "label_losses"),
        ("table_gf", "help_table_gf"),
        ("table_ga", "help_table_ga"),
        ("table_gd", "help_table_gd"),
        ("table_pts", "table_points"),
    ];

    static readonly (string Icon, string LongKey)[] squadColumns =
    [
        ("shirt", "table_played"),
        ("ball", "challenge_result_goals"),
        ("pass", "table_assists"),
        ("star", "table_points"),
    ];

    static void Build(SceneObject owner)
    {
        var popup = new PopupFrame(owner, CanvasOrder.Popup, Place.Centre(0, 0, 760, 720));
        var panel = popup.Panel;
        panel.AddText(Place.TopLeft(Spacing.PanelPadding, 38, 560, 70), "menu_help", TextStyle.PanelTitle);
        popup.Canvas.MainButton = panel.AddIconButton(
            Place.TopRight(40, 36, 84, Spacing.SmallButtonHeight),
            "close",
            iconSize: 38,
            panel.MakeWindowAction<HelpWindow>(window => window.Cancel()),
            Colour.White
        );

        var season = AddPage(panel, tableColumns.Length);
        var profile = AddPage(panel, squadColumns.Length);
        var letters = tableColumns.Select(
            (column, i) =>
                AddRow(season, i, column.LongKey)
                    .AddText(Place.LeftColumn(24, 0, 0, 110), column.ShortKey, TextStyle.RowNumber)
        );
        var icons = squadColumns.Select(
            (column, i) => AddRow(profile, i, column.LongKey).Add(new Image(Place.Left(36, 0, 42, 42), column.Icon))
        );

        owner.Add(
            new HelpWindow
            {
                mainCanvas = popup.Canvas,
                panel = panel,
                seasonGroup = season,
                userProfileGroup = profile,
                confirmTexts = [.. letters],
                confirmImages = [.. icons],
                animator = popup.AddStateMachine<HelpWindow>(onHidden: window => window.HideFinished()),
            }
        );
    }

    static Element AddPage(Panel panel, int rows) =>
        panel
            .Add(
                new Element(
                    Place.TopRow(142, Spacing.PanelPadding, Spacing.PanelPadding, rows * (RowHeight + Spacing.RowGap))
                )
            )
            .Hidden();

    static Shape AddRow(Element page, int index, string key)
    {
        var place = Place.TopRow(index * (RowHeight + Spacing.RowGap), 0, 0, RowHeight);
        var row = page.Add(new Shape(place, Colours.RowBackground(index), radius: 6));
        row.AddText(Place.Fill(left: 150, right: 20), key, TextStyle.Row);
        return row;
    }
}
