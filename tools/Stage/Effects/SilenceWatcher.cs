using Engine.Interface;
using Engine.Sound;

namespace Strikora.Stage;

/// <summary>Checks that in the menus a sound follows every press that opens or closes something.</summary>
sealed class SilenceWatcher : Watcher, IDisposable
{
    /// <summary>Frames after a press within which something opens or closes because of that press.</summary>
    const int AnswerFrames = 12;

    readonly HashSet<Canvas> shown = [];
    string? answer;
    int sincePress = AnswerFrames;
    long heardAt;
    long pressedAt;

    public SilenceWatcher() => Mixer.Started += Hear;

    public void Dispose() => Mixer.Started -= Hear;

    public override void Look()
    {
        foreach (var canvas in Engine.Interface.Stage.Main.Canvases)
        {
            if (canvas.Visible ? shown.Add(canvas) : shown.Remove(canvas))
            {
                answer ??= $"{Names.Of(canvas)} {(canvas.Visible ? "opens" : "closes")}";
            }
        }
        bool isPlay = GameBase.Current != null && Time.Scale > 0;
        if (++sincePress == AnswerFrames && !isPlay && answer != null && heardAt < pressedAt)
        {
            Tell($"{answer} without a sound after a press");
        }
        if (Input.AnyPressed || Input.PointerPressed)
        {
            sincePress = 0;
            pressedAt = Time.Frame;
            answer = null;
        }
    }

    void Hear(SoundClip clip) => heardAt = Time.Frame;
}
