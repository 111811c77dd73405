using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// First version of the trophy room: a shelf of pictures or models. The preferences store which trophies are won; only
/// those are lit.
/// </summary>
sealed class Trophies : MenuWindow
{
    const string OpenTrigger = "trophies";
    const string SkipTrigger = "forceTrophies";
    const string CloseTrigger = "default";
    const float OpeningDelaySeconds = .5f;

    public required StateMachine trophiesAnimator;

    // The trophies of a shelf of pictures, and their lights.
    public Image[] trophies = [];
    public Element[] lights = [];
    public TrophyLights? trophyLights;

    // The trophies of a shelf of models. Each renderer's object needs an `Effects` component, which rotates won trophies.
    public TrophyFigure[] trophiesChampions = [];

    Coroutine? opening;
    bool _isShowing;

    public static string GetPreferenceKey(int number) => $"trophy{number}";

    public override void Show()
    {
        base.Show();
        foreach (var (index, figure) in trophiesChampions.Index())
        {
            figure.View.Shown = true;
            figure.Renderer.Transform.LocalRotation = Quaternion.Identity;
            figure.Renderer.Get<Effects>()!.RotationActive = IsWon(index + 1);
        }
        trophyLights?.Enabled = true;
        ShowTrophies();
    }

    public override void Hide()
    {
        foreach (var figure in trophiesChampions)
        {
            figure.View.Shown = false;
            figure.Renderer.Get<Effects>()!.RotationActive = false;
        }
        trophyLights?.Enabled = false;
        DefaultPosition();
        base.Hide();
    }

    public void ShowTrophies()
    {
        if (!_isShowing)
        {
            opening = Run(ShowAnim());
        }
    }

    public void DefaultPosition()
    {
        StopOpeningAnimation();
        SetTrigger(CloseTrigger);
    }

    /// <summary>Skips the opening animation.</summary>
    public void ForceShow()
    {
        if (_isShowing)
        {
            AudioManager.Instance?.Stop();
            StopOpeningAnimation();
            SetTrigger(SkipTrigger);
        }
    }

    public void ShowAnimFinished() => _isShowing = false;

    /// <param name="number">Number of the trophy, counted from 1.</param>
    public void TrophyColor(int number, bool active)
    {
        if (trophiesChampions.Length > 0)
        {
            trophiesChampions[number - 1].ColourAmount = active ? 1 : 0;
        }
        else
        {
            trophies[number - 1].Colour = active ? Colour.White : Colour.Black;
            lights[number - 1].Shown = active;
        }
        Preferences.SetInt(GetPreferenceKey(number), active ? 1 : 0);
    }

    protected override void OnStart()
    {
        base.OnStart();
        LoadTrophies();
    }

    void LoadTrophies()
    {
        for (int number = 1; number <= Math.Max(trophies.Length, trophiesChampions.Length); number++)
        {
            TrophyColor(number, IsWon(number));
        }
    }

    static bool IsWon(int number) => Preferences.GetInt(GetPreferenceKey(number)) == 1;

    IEnumerator<Wait> ShowAnim()
    {
        _isShowing = true;
        yield return Wait.Seconds(OpeningDelaySeconds);
        AudioManager.Instance?.PlayRandomSoundOfType(SoundType.TrophyRoom, oneShot: true);
        SetTrigger(OpenTrigger);
    }

    void StopOpeningAnimation()
    {
        opening?.Stop();
        _isShowing = false;
    }

    void SetTrigger(string trigger)
    {
        trophiesAnimator.Reset(OpenTrigger);
        trophiesAnimator.Reset(SkipTrigger);
        trophiesAnimator.Reset(CloseTrigger);
        trophiesAnimator.Set(trigger);
    }
}
