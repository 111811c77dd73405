using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A match on a map's panel: both teams, and the minute and score at which it begins.</summary>
public sealed class MatchPicture : Shape
{
    const int FullTime = 90;
    const float CrestSize = 170;

    readonly (Image Crest, Label Name) home;
    readonly (Image Crest, Label Name) away;
    readonly Shape clock;
    readonly Label minute;
    readonly Label score;

    public MatchPicture(Place place)
        : base(place, Fill.Down(Colours.Royal, Colours.TileTop), 6)
    {
        home = AddTeam(-196);
        away = AddTeam(196);
        clock = Add(new Shape(Place.Middle(0, -96, 116, 52), Engine.Drawing.Colour.White, 8, Brush.Lean));
        minute = clock.AddLabel(Place.Fill(), TextStyle.RowNumber, TextAlign.Centre, Colours.Ink);
        score = this.AddLabel(Place.Middle(0, -16, 200, 90), TextStyle.HugeNumber, TextAlign.Centre);
    }

    public void Show(TeamDefinition? homeTeam, TeamDefinition? awayTeam, int startTime, int homeScore, int awayScore)
    {
        ShowTeam(home, homeTeam);
        ShowTeam(away, awayTeam);
        clock.Shown = startTime < FullTime;
        minute.Text = $"{startTime}'";
        score.Text = $"{homeScore} : {awayScore}";
    }

    /// <summary>Only who meets whom.</summary>
    public void ShowVersus(TeamDefinition? homeTeam, TeamDefinition? awayTeam)
    {
        Show(homeTeam, awayTeam, FullTime, 0, 0);
        score.Text = "VS";
    }

    (Image, Label) AddTeam(float x) =>
        (
            Add(new Image(Place.Middle(x, -34, CrestSize, CrestSize))),
            this.AddLabel(Place.Middle(x * .8f, 104, 280, 50), TextStyle.SmallTitle, TextAlign.Centre)
        );

    static void ShowTeam((Image Crest, Label Name) side, TeamDefinition? team)
    {
        side.Crest.Sprite = team?.Badge ?? "defend";
        side.Crest.Alpha = team == null ? Colours.LockedShare : 1;
        side.Name.Text = team?.ShortName ?? "";
    }
}
