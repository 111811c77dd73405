using Engine.Sound;

namespace Strikora.Stage;

/// <summary>A sound that was called for must be heard: not stopped as it begins, and not asked of a source that is off.</summary>
sealed class SoundWatcher : Watcher, IDisposable
{
    /// <summary>Whatever is stopped sooner has not reached the speakers, or only as a click.</summary>
    const double ShortestHeard = .03;

    readonly HashSet<SoundClip> begun = [];

    public SoundWatcher()
    {
        Mixer.Started += NoteStarted;
        Mixer.Refused += NoteRefused;
    }

    public void Dispose()
    {
        Mixer.Started -= NoteStarted;
        Mixer.Refused -= NoteRefused;
    }

    public override void Look()
    {
        foreach (var voice in Mixer.Voices)
        {
            if (
                voice is { Source: not null, Stopped: true, At: < ShortestHeard }
                && begun.Contains(voice.Clip)
                && !IsHeard(voice.Clip)
            )
            {
                Tell($"the sound {voice.Clip.Name} is stopped in the frame in which it begins");
            }
        }
    }

    /// <summary>It may have begun anew.</summary>
    static bool IsHeard(SoundClip clip)
    {
        foreach (var voice in Mixer.Voices)
        {
            if (voice.IsHeard && voice.Clip == clip)
            {
                return true;
            }
        }
        return false;
    }

    void NoteStarted(SoundClip clip) => begun.Add(clip);

    void NoteRefused(SoundClip clip) => Tell($"the sound {clip.Name} is played by a source that is switched off");
}
