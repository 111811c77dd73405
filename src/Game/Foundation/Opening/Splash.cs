using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>The first picture: waits for a touch or a key, then brings the main menu.</summary>
public class Splash : Component, IConfirmWindowClient
{
    public required Element bgTr;
    public required LoadingAnimBase loadingAnim;

    /// <summary>Asks for a tap.</summary>
    public required Canvas tapCanvas;
    public ConfirmWindow? noticeWindow;

    bool _isLoading;

    protected override void OnWake() => Core.ResetConstants();

    protected override void OnStart()
    {
        _isLoading = false;
        Time.VerticalSync = false;
        Time.TargetFrameRate = 60;
        // Not 1/60: some frames have two steps, and the ball's flight is tuned for it.
        Time.FixedStep = .0133f;
        loadingAnim.Hide();
        Run(Begin());
    }

    /// <summary>Starts the slower work after the first frame has been drawn.</summary>
    static IEnumerator<Wait> Begin()
    {
        yield return Wait.FrameEnd;
        CountSession();
        _ = Notifications.Instance;
        Assets.Prepare();
    }

    /// <summary>A count that fails its integrity check starts again at 0.</summary>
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

        // A failure here doesn't stop the start.
        var assets = Assets.Prepare();
        while (!assets.Done)
        {
            yield return Wait.Frame;
            loadingAnim.UpdateLoading(Time.UnscaledDelta);
        }
        GameData.ApplyChanges();

        var load = Scenes.Load(scene);
        while (!load.Done)
        {
            yield return Wait.Frame;
            loadingAnim.UpdateLoading(Time.UnscaledDelta);
        }
        if (load.Error is { } fault and not OperationCanceledException)
        {
            throw new FatalException("The menu could not be loaded.", fault);
        }
    }

    protected IEnumerator<Wait> SetupAds()
    {
        yield return Wait.Frame;
    }

    public virtual void DialogCancel(ConfirmWindowContext context) { }

    public virtual void DialogConfirm(ConfirmWindowContext context) { }

    public virtual void DialogHideCallback(ConfirmWindowContext context) { }
}
