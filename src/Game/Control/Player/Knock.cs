namespace Strikora.Control;

/// <summary>
/// Takes a tackled player out of the game for some seconds, longer if he has fallen over a sliding tackle.
/// </summary>
sealed class Knock(NewPlayerController man)
{
    const float IsTackledTimout = 1;
    const float IsFallenTimeout = 4;

    float seconds;

    public bool IsOn { get; private set; }

    /// <summary>Whether the last tackle that hit the player was a sliding one.</summary>
    public bool IsFall { get; set; }

    public void Begin()
    {
        if (IsOn)
        {
            return;
        }
        IsOn = true;
        seconds = 0;
        man.ToggleColliders(false);
    }

    public void HandleIsTackled()
    {
        if (!IsOn)
        {
            return;
        }
        seconds += Time.Delta;
        if (seconds >= (IsFall ? IsFallenTimeout : IsTackledTimout))
        {
            End();
        }
    }

    public void End()
    {
        IsOn = false;
        man.ToggleColliders(true);
    }
}
