namespace Strikora.Menu;

/// <summary>Loads and unloads the screen of one mode.</summary>
public sealed class GameModeWrapper(GameModeType type, AssetReference<Template>? reference)
{
    /// <summary>Number of retries after a failed first load.</summary>
    const int MaxLoadAttempts = 2;

    GameMode? mode;

    public GameModeType Type => type;

    /// <summary>The mode's screen; null while it isn't loaded.</summary>
    public GameMode? Mode => mode.IfAlive();

    /// <summary>Sets up the loaded screen or, without one, the mode's progress.</summary>
    public void Setup()
    {
        if (Mode is { } screen)
        {
            screen.SetupMode();
        }
        else
        {
            MainMenu.Instance?.Progress.SetupWrappedMode(type);
        }
    }

    public void SetMode(GameMode? screen)
    {
        bool isNew = Mode == null;
        mode = screen;
        if (isNew)
        {
            screen?.SetupMode();
        }
    }

    public bool CanLoad => reference is { IsValid: true };

    public IEnumerator<Wait> Load(LoadingAnimBase indicator)
    {
        if (!CanLoad)
        {
            yield break;
        }
        for (int retry = 0; reference!.Asset == null && retry <= MaxLoadAttempts; retry++)
        {
            bool loading = true;
            reference.Load().Completed += _ => loading = false;
            while (loading)
            {
                yield return Wait.NextFrame;
                indicator.UpdateLoading(Time.UnscaledDelta);
            }
        }
        // The new screen registers with the menu as soon as it wakes.
        reference.Asset?.Create();
    }

    public IEnumerator<Wait> Unload(LoadingAnimBase indicator)
    {
        Mode?.Object.Destroy();
        reference?.Release();
        mode = null;
        yield return Wait.NextFrame;
        var release = Scenes.ReleaseUnused();
        while (!release.IsDone)
        {
            yield return Wait.NextFrame;
            indicator.UpdateLoading(Time.UnscaledDelta);
        }
    }
}
