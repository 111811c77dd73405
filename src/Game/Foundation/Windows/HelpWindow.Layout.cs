using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

public sealed partial class HelpWindow
{
    const int Order = 50;
    const float RowHeight = 62;

    static readonly (string Short, string Long)[] tableColumns =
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
    static readonly (string Icon, string Long)[] squadColumns =
    [
        ("shirt", "table_played"),
        ("ball", "challenge_result_goals"),
        ("pass", "game_goal_assister"),
        ("star", "table_points"),
    ];

    public static readonly Template Template = new(
        "HelpWindow",
        owner =>
        {
            var canvas = owner.AddCanvas(
                new Canvas
                {
                    Match = Canvas.Whole,
                    Order = Order,
                    Modal = true,
                    Shown = false,
                }
            );
            var dim = canvas.Add(new Shape(Place.Fill(), Colours.Night.Fade(.72f)));
            var panel = canvas.Add(new Panel(Place.Middle(0, 0, 760, 720)));
            owner.Localize(panel.Add(new Label(Place.TopLeft(44, 38, 560, 70), Role.Display, 62, "")), "menu_help");
            var close = canvas.Main = panel.Add(
                Button.OfIcon(Place.TopRight(40, 36, 84, 72), "close", 38, Colour.White)
            );

            List<Label> texts = [];
            List<Image> images = [];
            Element Page() => panel.Add(new Element(Place.Fill(44, 142, 44, 44)) { Shown = false });
            Shape Row(Element page, int n, string text)
            {
                var row = page.Add(
                    new Shape(
                        Place.TopRow(n * (RowHeight + 4), 0, 0, RowHeight),
                        Colour.White.Fade(n % 2 == 0 ? .1f : .05f),
                        6
                    )
                );
                owner.Localize(row.Add(new Label(Place.Fill(150, 0, 20, 0), Role.Label, 32, "")), text);
                return row;
            }

            Element season = Page();
            Element profile = Page();
            for (int i = 0; i < tableColumns.Length; i++)
            {
                texts.Add(
                    owner.Localize(
                        Row(season, i, tableColumns[i].Long)
                            .Add(new Label(Place.LeftColumn(24, 0, 0, 110), Role.Number, 36, "")),
                        tableColumns[i].Short
                    )
                );
            }
            for (int i = 0; i < squadColumns.Length; i++)
            {
                images.Add(
                    Row(profile, i, squadColumns[i].Long)
                        .Add(new Image(Place.Left(36, 0, 42, 42), squadColumns[i].Icon))
                );
            }

            owner.Add<HelpWindow>(w =>
            {
                w.mainCanvas = canvas;
                w.seasonGroup = season;
                w.userProfileGroup = profile;
                w.confirmTexts = [.. texts];
                w.confirmImages = [.. images];
                w.animator = owner.Add<StateMachine>(m => PopupMotion.Build(m, dim, panel, null, w.HideFinished));
                close.Clicked += w.Cancel;
            });
        }
    );
}
