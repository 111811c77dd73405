namespace Strikora.Control;

/// <summary>
/// The tricks of a player with the ball. He never does the same one twice in a row, and in a match he pauses between
/// them.
/// </summary>
sealed class Tricks(NewPlayerController man)
{
    const int Count = 5;

    int last;
    float rested = float.PositiveInfinity;

    public bool IsOn { get; private set; }

    public bool CanBegin => !IsOn && rested >= Core.TrickCooldown;

    public int Choose()
    {
        int trick;
        do
        {
            trick = Chance.Range(0, Count);
        } while (trick == last);
        return trick;
    }

    public void Begin(int trick)
    {
        IsOn = true;
        last = trick;
        man.animator[Signals.TrickNum] = trick;
    }

    public void End()
    {
        if (IsOn && Game.Instance != null)
        {
            rested = 0;
        }
        IsOn = false;
    }

    public void Update() => rested += Time.Delta;
}
