namespace Strikora.Control;

/// <summary>
/// The tricks of a player with the ball. He never does the same one twice in a row, and in a match he pauses between
/// them.
/// </summary>
sealed class Tricks(NewPlayerController controller)
{
    const int Count = 5;

    int lastTrick;
    float secondsSinceTrick = float.PositiveInfinity;

    public bool IsDoingTrick { get; private set; }

    public bool CanBegin => !IsDoingTrick && secondsSinceTrick >= Core.TrickCooldown;

    public int ChooseTrick()
    {
        int trick;
        do
        {
            trick = GameRandom.Range(0, Count);
        } while (trick == lastTrick);
        return trick;
    }

    public void Begin(int trick)
    {
        IsDoingTrick = true;
        lastTrick = trick;
        controller.animator[FigureParameters.TrickType] = trick;
    }

    public void End()
    {
        if (IsDoingTrick && Game.Instance != null)
        {
            secondsSinceTrick = 0;
        }
        IsDoingTrick = false;
    }

    public void Update() => secondsSinceTrick += Time.Delta;
}
