namespace Strikora.Control;

/// <summary>
/// Takes a tackled player out of the game for some seconds, longer if he has fallen over a sliding tackle.
/// </summary>
sealed class TackleRecovery(NewPlayerController controller)
{
    const float IsTackledTimout = 1;
    const float IsFallenTimeout = 4;

    float seconds;

    public bool IsActive { get; private set; }

    /// <summary>Whether the last tackle that hit the player was a sliding one.</summary>
    public bool IsAfterSlide { get; set; }

    public void Begin()
    {
        if (IsActive)
        {
            return;
        }
        IsActive = true;
        seconds = 0;
        controller.ToggleColliders(false);
    }

    public void HandleIsTackled()
    {
        if (!IsActive)
        {
            return;
        }
        seconds += Time.Delta;
        if (seconds >= (IsAfterSlide ? IsFallenTimeout : IsTackledTimout))
        {
            End();
        }
    }

    public void End()
    {
        IsActive = false;
        controller.ToggleColliders(true);
    }
}
