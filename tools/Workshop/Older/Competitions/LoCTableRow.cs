using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.TournamentScreens;

namespace Strikora.Workshop;

/// <summary>Row of one club in a group's table.</summary>
sealed class LoCTableRow : Shape
{
    const float ColumnWidth = 90;

    public LoCTableRow(Place place, int rank, SeasonProgressTeam team, bool isOwnTeam)
        : base(place, isOwnTeam ? new Colour(0, 0, 0) : Colours.RowBackground(rank - 1))
    {
        var club = Database.Teams.GetTeamById(team.ClubId);
        var colour = isOwnTeam ? Colours.Season : Colour.White;
        this.AddLabel(Place.LeftColumn(10, 0, 0, 60), TextStyle.RowNumber, TextAlign.Centre, colour).Text = $"{rank}";
        Add(new Image(Place.Left(80, 0, 56, 56), club?.Badge));
        this.AddLabel(Place.LeftColumn(156, 0, 0, 460), TextStyle.Row.InCapitals, colour: colour).Text =
            club?.Name ?? "";

        HideableColumns = Add(new Element(Place.Fill()));
        object[] columns =
        [
            team.NumMatches,
            team.NumWins,
            team.NumDraws,
            team.NumLoses,
            team.GoalsForward,
            team.GoalsAgainst,
            SeasonTableRow.GoalDifference(team),
            team.NumPoints,
        ];
        foreach (var (index, value) in columns.Index())
        {
            var holder = index == 0 || index == columns.Length - 1 ? this : HideableColumns;
            var cell = Place.RightColumn((columns.Length - 1 - index) * ColumnWidth + 12, 0, 0, ColumnWidth);
            holder.AddLabel(cell, TextStyle.RowNumber, TextAlign.Centre, colour).Text = $"{value}";
        }
    }

    /// <summary>Columns between "matches played" and "points", which can be hidden.</summary>
    public Element HideableColumns { get; }
}
