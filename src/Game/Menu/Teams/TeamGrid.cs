using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The teams of a region or a cup in three columns, under a title with arrows that lead to the other regions.</summary>
public sealed class TeamGrid : Element
{
    public const float Width = 520;
    const float ListInset = 10;
    const float TitleHeight = 68;

    readonly TeamList list;
    readonly Label title;
    readonly Button[] arrows;
    TeamType teamType;

    public TeamGrid(Place place)
        : base(place)
    {
        title = this.AddLabel(Place.TopRow(0, 86, 86, TitleHeight), TextStyle.LargeRow.InCapitals, TextAlign.Centre);
        arrows =
        [
            this.AddIconButton(Place.TopLeft(0, 2, 76, 64), "back", 32, () => SwitchGroup(increase: false)),
            this.AddIconButton(Place.TopRight(0, 2, 76, 64), "next", 32, () => SwitchGroup(increase: true)),
        ];
        arrows[0].PairWith(arrows[1]);
        var panel = Add(new Panel(Place.Fill(top: TitleHeight + 14), plain: true));
        list = panel.Add(new TeamList(Place.Inset(ListInset), Colours.Career));
        list.TeamClicked += TeamClicked;
    }

    /// <summary>Raised when a team is chosen: by a press, or automatically when the grid is filled.</summary>
    public event Action<TeamDefinition>? TeamChosen;

    /// <summary>Raised when the player presses the chosen team again.</summary>
    public event Action? TeamConfirmed;

    public QuickMatchTeam? Selected => list.Selected;

    public TeamTypeFlag Group { get; private set; } = TeamTypeFlag.Europe;

    /// <summary>Whether a team can be chosen now. Presses are ignored while this returns false.</summary>
    public Func<bool> CanChoose { get; set; } = () => true;

    /// <summary>Whether a team has been changed in the team editor and so has a mark.</summary>
    public Func<TeamDefinition, bool> IsEdited
    {
        set => list.IsEdited = value;
    }

    public Colour SelectorColour
    {
        set => list.SelectorColour = value;
    }

    /// <summary>
    /// Lists a group of teams and chooses the given team, or the first one if that isn't listed. If the group is a region,
    /// the given team's own region is listed instead.
    /// </summary>
    public void Show(TeamType type, TeamTypeFlag firstGroup, int teamId)
    {
        teamType = type;
        Group = firstGroup;
        bool isRegion = TeamGroups.Regions.Contains(firstGroup);
        if (isRegion && Database.Teams.GetTeamById(teamId) is { } team && team.Type == type)
        {
            Group = TeamGroups.Regions.FirstOrDefault(team.HasType, firstGroup);
        }
        foreach (var arrow in arrows)
        {
            arrow.Shown = isRegion;
        }
        Fill(teamId);
    }

    void SwitchGroup(bool increase)
    {
        Stage.Main.AnimateScreenChange();
        Group = TeamGroups.Next(Group, increase);
        Fill(teamId: 0);
        AudioManager.PlayClick();
    }

    void Fill(int teamId)
    {
        title.Text = TeamGroups.TitleOf(Group);
        list.Setup(teamType, Group, TeamSelectType.Home);
        if ((list.EntryOf(teamId) ?? list.Entries.FirstOrDefault()) is { } chosen)
        {
            Choose(chosen);
            list.CentreOn(chosen);
        }
    }

    void TeamClicked(QuickMatchTeam entry)
    {
        if (entry == Selected)
        {
            TeamConfirmed?.Invoke();
        }
        else if (CanChoose())
        {
            Stage.Main.AnimateScreenChange();
            Choose(entry);
        }
        list.ScrollToView(entry);
    }

    void Choose(QuickMatchTeam entry)
    {
        list.Select(entry);
        TeamChosen?.Invoke(entry.TeamDef!);
    }
}
