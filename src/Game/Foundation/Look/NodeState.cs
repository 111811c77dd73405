namespace Strikora.Foundation.Look;

public enum NodeState
{
    Locked,
    Open,
    Done,
    Reward,
}
