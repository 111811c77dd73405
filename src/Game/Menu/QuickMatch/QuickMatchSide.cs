using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>Everything on the quick match that belongs to one of the two teams.</summary>
public sealed class QuickMatchSide(TeamSelectType type)
{
    public required QuickMatchPlayerModel model;
    public required QuickMatchSelectedTeam selected;
    public required TeamList list;
    public required Label groupText;
    public required Button previousGroupButton;
    public required Button nextGroupButton;

    /// <summary>Says whether this is the player's team or the opponent's.</summary>
    public required Label captionText;
    public required QuickMatchRosterPlayer[] roster;

    /// <summary>The team plate's shine, played by the trigger "left" or "right".</summary>
    public required StateMachine plateAnimator;
    internal float secondsUntilShine;

    /// <summary>
    /// Whether the team list shows the chosen type of teams (nations or clubs). If not, it has yet to be filled.
    /// </summary>
    internal bool isListFilled;

    readonly Dictionary<TeamType, int> lastTeamIds = [];

    public TeamSelectType Type => type;
    public bool IsHome => type == TeamSelectType.Home;
    public KitType DefaultKit => IsHome ? KitType.Home : KitType.Away;
    public int TeamId { get; internal set; }
    public TeamTypeFlag Group { get; private set; } = TeamTypeFlag.Europe;

    /// <summary>
    /// Id of the last chosen club or nation, or 0. It is chosen again when the player returns to that type of teams.
    /// </summary>
    internal int GetLastTeam(TeamType kind) => lastTeamIds.GetValueOrDefault(kind);

    internal void RememberTeam(TeamDefinition team) => lastTeamIds[team.Type] = team.ID;

    public void ChangeFilter(bool increase) => SetFilter(TeamGroups.Next(Group, increase));

    public void SetFilter(TeamTypeFlag group)
    {
        Group = group;
        UpdateGroup();
    }

    public void UpdateGroup() => groupText.Text = TeamGroups.TitleOf(Group).ToUpperInvariant();
}
