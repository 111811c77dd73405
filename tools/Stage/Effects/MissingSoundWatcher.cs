using Engine.Interface;
using Engine.Sound;

namespace Strikora.Stage;

/// <summary>Checks that in the menus a sound follows every press that opens or closes something.</summary>
sealed class MissingSoundWatcher : EffectWatcher, IDisposable
{
    /// <summary>
    /// If something opens or closes within this number of frames after a press, the press counts as the cause.
    /// </summary>
    const int MaxResponseFrames = 12;

    readonly HashSet<Canvas> shown = [];
    string? response;
    int framesSincePress = MaxResponseFrames;
    long lastSoundFrame;
    long lastPressFrame;

    public MissingSoundWatcher() => Mixer.Started += RememberSound;

    public void Dispose() => Mixer.Started -= RememberSound;

    public override void Look()
    {
        if (Input.AnyPressed || Input.PointerPressed)
        {
            framesSincePress = 0;
            lastPressFrame = Time.Frame;
            response = null;
        }
        foreach (var canvas in Engine.Interface.Stage.Main.Canvases)
        {
            if (canvas.Visible ? shown.Add(canvas) : shown.Remove(canvas))
            {
                response ??= $"{ReportNames.PathOf(canvas)} {(canvas.Visible ? "opens" : "closes")}";
            }
        }
        bool isPlay = GameBase.Current != null && Time.Scale > 0;
        if (++framesSincePress == MaxResponseFrames && !isPlay && response != null && lastSoundFrame < lastPressFrame)
        {
            Report($"{response} without a sound after a press");
        }
    }

    void RememberSound(SoundClip clip) => lastSoundFrame = Time.Frame;
}
