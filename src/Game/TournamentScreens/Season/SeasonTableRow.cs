using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>A club's line in the league table.</summary>
public sealed class SeasonTableRow(Place place) : Element(place)
{
    const float RowGap = 4;

    Colour bg;

    public required Label num;
    public required Image logo;
    public required Label clubName;
    public required Image qualifierIcon;

    /// <summary>The columns of numbers: each label with the function that gives its text.</summary>
    public required (Label Label, Func<SeasonProgressTeam, string> Value)[] columns;

    public static string GoalDifference(SeasonProgressTeam team) =>
        team.GoalDiff.ToString("+0;-0;0", CultureInfo.InvariantCulture);

    /// <param name="iNum">The club's position, from 1.</param>
    public void Setup(int iNum, SeasonProgressTeam team, bool myTeam)
    {
        var club = Database.Teams.GetTeamById(team.ClubId);
        var colour = myTeam ? Colours.Season : Colour.White;
        bg = myTeam ? Colours.Night : Colours.RowBackground(iNum - 1);
        num.Text = $"{iNum}";
        num.Colour = colour;
        logo.Sprite = club?.Badge;
        clubName.Text = club?.Name ?? "";
        clubName.Colour = colour;
        qualifierIcon.Shown = team.NumMatches > 0 && iNum <= Core.TournamentNumPlayoffQualifiers;
        foreach (var (label, value) in columns)
        {
            label.Text = value(team);
            label.Colour = colour;
        }
    }

    protected override void Draw(Brush brush) => brush.Box(new(0, RowGap / 2, Size.X, Size.Y - RowGap), bg, 6);
}
