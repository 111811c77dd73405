namespace Strikora.Control;

public enum AIState
{
    Init,
    AIStart,
    RecalculateWeights,
    AIEnd,
}
