using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The teams of a region or a cup in three columns, under a title with arrows that lead to the other regions.</summary>
public sealed class TeamGrid : Element
{
    public const float Width = 520;
    const int Columns = 3;
    const float Gap = 10;
    const float TitleHeight = 68;

    static readonly TeamTypeFlag[] regions = [TeamTypeFlag.Europe, TeamTypeFlag.America, TeamTypeFlag.Other];

    readonly List<QuickMatchTeam> entries = [];
    readonly QuickMatchScrollRect list;
    readonly Shape selector;
    readonly Label title;
    readonly Button[] arrows;
    TeamType teamType;
    TeamTypeFlag group;

    public TeamGrid(Place place)
        : base(place)
    {
        title = this.AddLabel(Place.TopRow(0, 86, 86, TitleHeight), TextStyle.LargeRow.InCapitals, TextAlign.Centre);
        arrows =
        [
            this.AddIconButton(Place.TopLeft(0, 2, 76, 64), "back", 32, () => SwitchGroup(increase: false)),
            this.AddIconButton(Place.TopRight(0, 2, 76, 64), "next", 32, () => SwitchGroup(increase: true)),
        ];
        var panel = Add(new Panel(Place.Fill(top: TitleHeight + 14), plain: true));
        list = panel.Add(new QuickMatchScrollRect(Place.Fill(Gap, Gap, Gap, Gap), new(0, 1)));
        selector = list.Content.Add(new Shape(default, Colours.Career, 10));
    }

    /// <summary>By a press, and whenever the grid is filled.</summary>
    public event Action<TeamDefinition>? Chosen;

    /// <summary>The chosen entry was pressed again.</summary>
    public event Action? Confirmed;

    public QuickMatchTeam? Selected { get; private set; }

    /// <summary>Presses are dropped while it says no.</summary>
    public Func<bool> CanChoose { get; set; } = () => true;

    /// <summary>Which teams carry the mark of the team editor.</summary>
    public Func<TeamDefinition, bool> IsEdited { get; set; } = _ => false;

    public Colour Colour
    {
        set => selector.Fill = value;
    }

    /// <summary>Lists a group and chooses a team, or the first one. Of the regions it takes the team's own.</summary>
    public void Show(TeamType type, TeamTypeFlag firstGroup, int teamId)
    {
        teamType = type;
        group = firstGroup;
        bool isRegion = regions.Contains(firstGroup);
        if (isRegion && Database.Teams.GetTeamById(teamId) is { } team && team.Type == type)
        {
            group = regions.FirstOrDefault(team.HasType, firstGroup);
        }
        foreach (var arrow in arrows)
        {
            arrow.Shown = isRegion;
        }
        Fill(teamId);
    }

    void SwitchGroup(bool increase)
    {
        int next = Array.IndexOf(regions, group) + (increase ? 1 : -1);
        group = regions[(next + regions.Length) % regions.Length];
        Fill(teamId: 0);
        AudioManager.Click();
    }

    void Fill(int teamId)
    {
        const float Wide = QuickMatchTeam.Width + Gap;
        const float High = QuickMatchTeam.Height + Gap;

        title.Text = Loc.Get(TitleKey);
        entries.ForEach(list.Content.Remove);
        entries.Clear();
        var teams = Database.Teams.GetTeamsByType(teamType, group);
        foreach (var (index, team) in teams.OrderBy(team => team.Name, StringComparer.CurrentCulture).Index())
        {
            var entry = list.Content.Add(new QuickMatchTeam(TeamClicked));
            float x = (index % Columns - 1) * Wide;
            entry.Place = Place.Top(x, index / Columns * High, QuickMatchTeam.Width, QuickMatchTeam.Height);
            entry.Setup(
                team,
                MainMenu.Instance?.TeamLogoDatabase?.GetLogo(team.ID),
                TeamSelectType.Home,
                IsEdited(team)
            );
            entries.Add(entry);
        }
        int rows = (entries.Count + Columns - 1) / Columns;
        list.Content.Place = list.Content.Place with { Size = new(0, rows * High - Gap) };
        list.Stop();
        list.Offset = default;
        if ((entries.Find(entry => entry.TeamID == teamId) ?? entries.FirstOrDefault()) is { } chosen)
        {
            Choose(chosen);
            list.ScrollToCenter(chosen, 1);
        }
    }

    void TeamClicked(QuickMatchTeam entry)
    {
        if (entry == Selected)
        {
            Confirmed?.Invoke();
        }
        else if (CanChoose())
        {
            Choose(entry);
        }
    }

    void Choose(QuickMatchTeam entry)
    {
        Selected?.Selected = false;
        Selected = entry;
        entry.Selected = true;
        selector.Place = entry.Place;
        Chosen?.Invoke(entry.TeamDef!);
    }

    string TitleKey =>
        group switch
        {
            TeamTypeFlag.Copa => "gamemode_copa",
            TeamTypeFlag.LoC => "gamemode_loc",
            TeamTypeFlag.Euro => "gamemode_euro",
            TeamTypeFlag.Europe => "label_europe",
            TeamTypeFlag.America => "label_america",
            _ => "label_others",
        };
}
