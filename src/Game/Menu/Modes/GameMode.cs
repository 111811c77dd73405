namespace Strikora.Menu;

/// <summary>The screen of one mode. It is loaded on demand and registers with the menu when it wakes.</summary>
public class GameMode : MenuWindow
{
    public GameModeType Type { get; set; }

    /// <summary>Whether the animations of the mode's map have to wait.</summary>
    public virtual bool BlockAnimation { get; set; }

    /// <summary>Whether an animation or reward is running, so that the home button is ignored.</summary>
    public virtual bool IsBusy => false;

    protected override void OnWake()
    {
        base.OnWake();
        if (!_presetupDone)
        {
            PreSetup();
        }
        Menu.GameModeLoaded(this);
    }

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += UpdateTexts;
        UpdateTexts();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= UpdateTexts;

    /// <summary>Updates the texts that the screen composes itself, for example after a change of language.</summary>
    public virtual void UpdateTexts() { }

    /// <summary>Called once, when the screen has registered with the menu.</summary>
    public virtual void SetupMode()
    {
        if (!_presetupDone)
        {
            PreSetup();
        }
    }

    /// <summary>Resets the screen to the state in which it opens.</summary>
    public virtual void ResetWindow() { }

    /// <summary>
    /// Hides the screen for a match preview. Everything stays selected until <see cref="ShowWithoutReset"/>.
    /// </summary>
    public virtual void HideWithoutReset() => Hide();

    public virtual void ShowWithoutReset() => Show();

    /// <summary>Closes the screen's detail view. Returns false if none is open.</summary>
    public virtual bool CloseDetailView() => false;

    /// <summary>Reopens the match preview after a visit to the shop, with the same layer as before.</summary>
    protected IEnumerator<Wait> ReopenMatchPreview(int layer, Action openPreview)
    {
        // Waits until the menu has finished opening this screen.
        yield return Wait.NextFrame;
        Menu.PreviousSelectedContext.modeLayer = layer;
        openPreview();
        if (layer == QuickMatchNew.SettingsLayerNumber)
        {
            Menu.MatchPreview?.ShowCustomization(force: false);
        }
    }
}
