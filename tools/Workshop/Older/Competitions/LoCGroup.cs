using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// Name and table of one group in the league of champions (LoC). An arrow button switches between all columns and only
/// the first and last.
/// </summary>
sealed class LoCGroup : Panel
{
    const float HeaderHeight = 96;
    const float RowHeight = 72;

    readonly Label groupName;
    readonly Button triangle;
    readonly Element rowsParent;
    readonly List<LoCTableRow> rows = [];

    public LoCGroup(Place place)
        : base(place, plain: true)
    {
        Glow = Add(new Glow(Place.TopLeft(-60, -40, 480, 180), Colours.Season.ScaleAlpha(.4f))).Hidden();
        groupName = this.AddLabel(Place.TopRow(0, 32, 140, HeaderHeight), TextStyle.CardTitle);
        triangle = this.AddIconButton(Place.TopRight(24, 16, 84, 64), "next", 32, () => SetExpanded(!IsExpanded));
        rowsParent = Add(new Element(Place.Fill(top: HeaderHeight)));
    }

    /// <summary>Marks the group of the player's own team.</summary>
    public Element Glow { get; }
    public bool IsExpanded { get; private set; }

    public void Setup(int groupNum, IEnumerable<SeasonProgressTeam> table, int myTeamId)
    {
        groupName.Text = SeasonProgressGroup.GroupNumToFullName(groupNum);
        foreach (var (index, team) in table.Index())
        {
            bool isMine = team.ClubId == myTeamId;
            Glow.Shown |= isMine;
            rows.Add(
                rowsParent.Add(
                    new LoCTableRow(Place.TopRow(index * RowHeight, 0, 0, RowHeight), index + 1, team, isMine)
                )
            );
        }
        SetExpanded(false);
    }

    void SetExpanded(bool expanded)
    {
        IsExpanded = expanded;
        triangle.Icon = expanded ? "back" : "next";
        foreach (var row in rows)
        {
            row.HideableColumns.Shown = expanded;
        }
    }
}
