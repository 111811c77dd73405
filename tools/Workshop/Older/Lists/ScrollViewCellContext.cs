namespace Strikora.Workshop;

/// <summary>What a snapping list shares with its cells.</summary>
sealed class ScrollViewCellContext
{
    public Action<SelectTeamScrollCell>? OnPressedCell { get; set; }
    public Action<SelectTeamScrollCell>? OnSwitchedFocusCell { get; set; }
    public int SelectedIndex { get; set; }
}
