namespace Strikora.Menu;

/// <summary>How far the player has got with a node of a map.</summary>
public enum NodeState
{
    Locked,
    Open,
    Done,
}
