using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Number 4: the line-ups before kick-off, over the pitch that the teams run onto.</summary>
static class MatchDayScene
{
    // Seconds: the opening, and then title, line-ups, ratings and formations one after the other.
    const float Opening = .6f;
    const float Stage = 2.1f;

    const int Stages = 6;

    public static void Build(Scene scene)
    {
        var holder = new SceneObject("Match day");
        var canvas = holder.AddCanvas(
            new Canvas
            {
                Match = Canvas.Whole,
                Order = CanvasOrder.Banner,
                Shown = false,
                TakesInput = false,
                TakesFocus = false,
            }
        );
        var header = canvas.Add(new Element(Place.Top(0, 30, 1500, 230)) { Alpha = 0 });
        header.Add(new Shape(Place.Top(0, 0, 520, 74), Colours.Dark, 10, Brush.Lean));
        header.Add(new Shape(Place.Bottom(0, 20, 1600, 130), Colours.Dark, 12, Brush.Lean));
        var title = header.AddLabel(Place.Top(0, 2, 470, 70), TextStyle.Title, TextAlign.Centre, Colours.QuickMatch);
        var homeTeam = Badge(header, -1);
        var awayTeam = Badge(header, 1);
        header.AddLabel(Place.Bottom(0, 30, 120, 110), TextStyle.Headline.Sized(66), TextAlign.Centre).Text = "–";

        var home = Side(canvas, -1);
        var away = Side(canvas, 1);
        var homeFormation = Formation(home.Formation);
        var awayFormation = Formation(away.Formation);
        var intro = new MatchDay
        {
            mainCanvas = canvas,
            title = title,
            homeTeam = homeTeam,
            awayTeam = awayTeam,
            homePlayers = home.Players,
            awayPlayers = away.Players,
            homeStats = Ratings(holder, home.Ratings),
            awayStats = Ratings(holder, away.Ratings),
            homeFormationDresses = homeFormation.Shirts,
            homeFormationNumber = homeFormation.Numbers,
            homeFormationName = homeFormation.Names,
            awayFormationDresses = awayFormation.Shirts,
            awayFormationNumber = awayFormation.Numbers,
            awayFormationName = awayFormation.Names,
            playerTemplate = Row,
        };

        intro.animator = holder.Add<StateMachine>(m =>
        {
            var init = m.Trigger("init");
            var start = m.Trigger("start");
            var tap = m.Trigger("tap");
            // What each stage shows, in the order in which it comes.
            Element[][] shows =
            [
                [header],
                [header, home.List],
                [header, home.Ratings],
                [header, away.List],
                [header, away.Ratings],
                [header, home.Formation, away.Formation],
            ];
            Element[] all = [header, home.List, home.Ratings, home.Formation, away.List, away.Ratings, away.Formation];
            m.State("empty");
            m.State("backdrop", .5f);
            m.State("opening", Opening, _ => header.Alpha = 0).Call(1, intro.IncStage);
            for (int i = 0; i < Stages; i++)
            {
                Element[] now = shows[i];
                Element[] before = i == 0 ? [] : shows[i - 1];
                var stage = m.State(
                    $"stage {i + 1}",
                    Stage,
                    t =>
                    {
                        // One after the other: two panels at once are hard to read.
                        float go = Math.Min(1, t * Stage / .15f);
                        float come = Pace.EaseOut((t * Stage - .15f) / .3f);
                        foreach (var one in all)
                        {
                            one.Alpha = now.Contains(one)
                                ? before.Contains(one)
                                    ? 1
                                    : come
                                : before.Contains(one)
                                    ? 1 - go
                                    : 0;
                        }
                    }
                );
                if (i < Stages - 1)
                {
                    stage.Call(1, intro.IncStage);
                }
                // The wipe covers everything half a second after it began.
                else
                {
                    stage
                        .Call(1 - .5f / Stage, intro.PreviewCloses)
                        .Call(.99f, intro.PreviewFinishedResetPlayers)
                        .Call(1, intro.PreviewFinished);
                }
            }
            m.State(
                "over",
                0,
                _ =>
                {
                    foreach (var one in all)
                    {
                        one.Alpha = 0;
                    }
                }
            );
            m.FromAny("backdrop", init);
            m.FromAny("opening", start);
            m.End("opening", "stage 1");
            for (int i = 1; i <= Stages; i++)
            {
                string next = i < Stages ? $"stage {i + 1}" : "over";
                m.Go($"stage {i}", next, tap);
                m.End($"stage {i}", next);
            }
        });
        holder.Add(intro);
    }

    static Foundation.Team Badge(Element header, int side) =>
        new()
        {
            logo = header.Add(new Image(Place.Bottom(side * 160, 10, 150, 150)) { Kind = ImageKind.Contain }),
            teamName = header.AddLabel(
                Place.Bottom(side * 490, 25, 480, 120),
                TextStyle.Title.Sized(60),
                side < 0 ? TextAlign.Right : TextAlign.Left,
                lines: 2
            ),
        };

    static (Element List, Element Players, Element Ratings, Element Formation) Side(Canvas canvas, int side)
    {
        Element Panel(float width, float height)
        {
            var panel = canvas.Add(
                new Panel(side < 0 ? Place.BottomLeft(56, 40, width, height) : Place.BottomRight(56, 40, width, height))
            );
            panel.Alpha = 0;
            return panel;
        }
        var list = Panel(640, 690);
        var players = list.Add(new Element(Place.Fill(24, 16, 24, 12)));
        return (list, players, Panel(560, 360), Panel(640, 690));
    }

    static MatchDayPlayer Row()
    {
        var row = new MatchDayPlayer(Place.TopRow(0, 0, 0, 60));
        row.gradient = row.Add(new Shape(Place.Fill(), Colour.White.Fade(.1f)));
        row.num = row.AddLabel(
            Place.Left(12, 0, 70, 60),
            TextStyle.RowNumber.Sized(38),
            TextAlign.Centre,
            Colours.QuickMatch
        );
        row.playerName = row.AddLabel(Place.Left(104, 0, 480, 60), TextStyle.Row);
        return row;
    }

    static TeamStat[] Ratings(SceneObject holder, Element panel)
    {
        string[] keys = ["label_attack", "label_midfield", "label_defence"];
        return
        [
            .. keys.Select(
                (key, i) =>
                {
                    var name = panel.AddLabel(Place.TopLeft(44, 40 + i * 95, 330, 84), TextStyle.LargeRow);
                    holder.Localize(key, t => name.Text = t.ToUpperInvariant());
                    return new TeamStat
                    {
                        statName = name,
                        statValue = panel.AddLabel(
                            Place.TopRight(44, 40 + i * 95, 130, 84),
                            TextStyle.HugeNumber.Sized(72),
                            TextAlign.Right,
                            Colours.QuickMatch
                        ),
                    };
                }
            ),
        ];
    }

    /// <summary>Eleven shirts on a small pitch, in the order of the line-up.</summary>
    static (Image[] Shirts, Label[] Numbers, Label[] Names) Formation(Element panel)
    {
        Vector2[] places =
        [
            new(.5f, .88f),
            new(.14f, .66f),
            new(.38f, .7f),
            new(.62f, .7f),
            new(.86f, .66f),
            new(.14f, .39f),
            new(.38f, .43f),
            new(.62f, .43f),
            new(.86f, .39f),
            new(.36f, .16f),
            new(.64f, .16f),
        ];
        var shirts = new Image[places.Length];
        var numbers = new Label[places.Length];
        var names = new Label[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var spot = panel.Add(new Element(new(places[i], places[i], new(.5f), default, new(150, 110))));
            shirts[i] = spot.Add(new Image(Place.Top(0, 0, 74, 74), "shirt"));
            numbers[i] = spot.AddLabel(Place.Top(0, 8, 74, 60), TextStyle.SmallNumber.Sized(30), TextAlign.Centre);
            names[i] = spot.AddLabel(Place.Bottom(0, 0, 148, 32), TextStyle.Caption, TextAlign.Centre);
        }
        return (shirts, numbers, names);
    }
}
