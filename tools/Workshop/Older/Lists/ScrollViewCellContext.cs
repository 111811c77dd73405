namespace Strikora.Workshop;

/// <summary>Callbacks and selected index that a list shares with its cells.</summary>
sealed class ScrollViewCellContext
{
    public Action<SelectTeamScrollCell>? OnPressedCell { get; set; }
    public Action<SelectTeamScrollCell>? OnSwitchedFocusCell { get; set; }
    public int SelectedIndex { get; set; }
}
