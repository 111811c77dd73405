using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>Everything on the quick match that belongs to one of the two teams.</summary>
public sealed class QuickMatchSide(TeamSelectType type)
{
    /// <summary>The regions that the arrows run through.</summary>
    static readonly TeamTypeFlag[] groupsFilter = [TeamTypeFlag.Europe, TeamTypeFlag.America, TeamTypeFlag.Other];

    public required QuickMatchPlayerModel model;
    public required QuickMatchSelectedTeam selected;
    public required QuickMatchScrollRect list;

    /// <summary>Lies behind the chosen entry.</summary>
    public required Element selector;
    public required Label groupText;
    public required Button previousGroupButton;
    public required Button nextGroupButton;

    /// <summary>Whose team it is.</summary>
    public required Label captionText;
    public required QuickMatchRosterPlayer[] roster;

    /// <summary>Stirs now and then, by the trigger "left" or "right".</summary>
    public required StateMachine ornament;
    internal float ornamentTimer;

    /// <summary>Made when they are needed, and kept.</summary>
    internal readonly List<QuickMatchTeam> teams = [];

    /// <summary>How many of them show now.</summary>
    internal int teamsLength;

    /// <summary>The list shows its group. Otherwise it is built anew when the kind of teams is next applied.</summary>
    internal bool isSetup;

    public TeamSelectType Type => type;
    public bool IsHome => type == TeamSelectType.Home;
    public KitType FirstKit => IsHome ? KitType.Home : KitType.Away;
    public int TeamId { get; internal set; }
    public TeamTypeFlag Group { get; private set; } = groupsFilter[0];

    public static IEnumerable<TeamTypeFlag> GroupsOf(TeamDefinition team) => groupsFilter.Where(team.HasType);

    public static TeamTypeFlag AnyGroup => groupsFilter[Chance.Range(0, groupsFilter.Length)];

    public void ChangeFilter(bool increase) =>
        SetFilter(
            groupsFilter[
                (Array.IndexOf(groupsFilter, Group) + (increase ? 1 : -1) + groupsFilter.Length) % groupsFilter.Length
            ]
        );

    public void SetFilter(TeamTypeFlag group)
    {
        Group = group;
        UpdateGroup();
    }

    public void UpdateGroup() =>
        groupText.Text = Loc.Get(
                Group switch
                {
                    TeamTypeFlag.Europe => "label_europe",
                    TeamTypeFlag.America => "label_america",
                    _ => "label_others",
                }
            )
            .ToUpperInvariant();
}
