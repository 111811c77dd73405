using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The title screen. It waits for a touch or a key and then loads the main menu.</summary>
public class Splash : Component, IConfirmWindowClient
{
    public required Element bgTr;
    public required LoadingAnimBase loadingAnim;

    /// <summary>Canvas with the prompt that asks for a tap.</summary>
    public required Canvas tapCanvas;
    public ConfirmWindow? noticeWindow;

    bool _isLoading;

    protected override void OnWake() => Core.ResetConstants();

    protected override void OnStart()
    {
        _isLoading = false;
        Time.UsesVerticalSync = false;
        Time.TargetFrameRate = 60;
        // The ball's flight is tuned for this time step. With 1/60 of a second, the ball would fly differently.
        Time.FixedStepSeconds = .0133f;
        loadingAnim.Hide();
        Run(PrepareAfterFirstFrame());
    }

    /// <summary>Starts the slower work after the first frame has been drawn.</summary>
    static IEnumerator<Wait> PrepareAfterFirstFrame()
    {
        yield return Wait.FrameEnd;
        CountSession();
        _ = Notifications.Instance;
        Assets.Prepare();
    }

    /// <summary>
    /// Counts this start of the game. If the stored count fails its integrity check, the count starts again at 0.
    /// </summary>
    static void CountSession()
    {
        if (!GameData.GetInt(Core.SessionsStartedSinceRate, out int count))
        {
            count = 0;
        }
        GameData.SetInt(Core.SessionsStartedSinceRate, count + 1);
    }

    protected override void OnUpdate()
    {
        if (_isLoading || !Input.AnyHeld)
        {
            return;
        }
        _isLoading = true;
        Run(LoadScene(Core.SceneMainMenu, lateAdsSetup: false));
    }

    protected virtual IEnumerator<Wait> LoadScene(int scene, bool lateAdsSetup)
    {
        tapCanvas.Shown = false;
        loadingAnim.Show();
        loadingAnim.ResetLoading();
        if (lateAdsSetup)
        {
            yield return Wait.For(Run(SetupAds()));
        }

        // If this preparation fails, the game starts all the same.
        var assets = Assets.Prepare();
        while (!assets.IsDone)
        {
            yield return Wait.NextFrame;
            loadingAnim.UpdateLoading(Time.UnscaledDelta);
        }
        GameData.ApplyChanges();

        var load = Scenes.Load(scene);
        while (!load.IsDone)
        {
            yield return Wait.NextFrame;
            loadingAnim.UpdateLoading(Time.UnscaledDelta);
        }
        if (load.Error is { } fault and not OperationCanceledException)
        {
            throw new FatalException("The menu could not be loaded.", fault);
        }
    }

    protected IEnumerator<Wait> SetupAds()
    {
        yield return Wait.NextFrame;
    }

    public virtual void DialogCancel(ConfirmWindowContext context) { }

    public virtual void DialogConfirm(ConfirmWindowContext context) { }

    public virtual void DialogHideCallback(ConfirmWindowContext context) { }
}
