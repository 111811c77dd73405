namespace Strikora.Menu;

/// <summary>The screen of one mode. It is loaded on demand and registers with the menu when it wakes.</summary>
public class GameMode : MenuWindow
{
    public GameModeType Type { get; set; }

    /// <summary>Holds back what moves on its map.</summary>
    public virtual bool BlockAnimation { get; set; }

    /// <summary>An animation or reward is running, so the home button is ignored.</summary>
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

    /// <summary>For screens with texts that they put together themselves.</summary>
    public virtual void UpdateTexts() { }

    /// <summary>Runs once, when the screen has registered.</summary>
    public virtual void SetupMode()
    {
        if (!_presetupDone)
        {
            PreSetup();
        }
    }

    /// <summary>Back to how it looks when one enters it.</summary>
    public virtual void ResetWindow() { }

    /// <summary>Gives way to a match preview and comes back from it with everything still selected.</summary>
    public virtual void HideWithoutReset() => Hide();

    public virtual void ShowWithoutReset() => Show();

    /// <summary>Closes its detail view. False when none is open.</summary>
    public virtual bool CloseDetail() => false;

    /// <summary>For the way back from the shop, to which the player went from a layer of a match preview.</summary>
    protected IEnumerator<Wait> ReopenPreview(int layer, Action openPreview)
    {
        // The menu finishes opening this screen first.
        yield return Wait.Frame;
        Menu.PreviousSelectedContext.modeLayer = layer;
        openPreview();
        if (layer == QuickMatchNew.SettingsLayer)
        {
            Menu.Preview?.ShowCustomization(force: false);
        }
    }
}
