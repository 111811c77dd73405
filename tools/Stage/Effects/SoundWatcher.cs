using Engine.Sound;

namespace Strikora.Stage;

/// <summary>
/// Checks that every sound that is started can be heard: it isn't stopped as it begins, and its source isn't switched
/// off.
/// </summary>
sealed class SoundWatcher : EffectWatcher, IDisposable
{
    /// <summary>
    /// Seconds that a sound must play to be heard. If it is stopped sooner, the speakers play only a click, or nothing.
    /// </summary>
    const double MinAudibleSeconds = .03;

    readonly HashSet<SoundClip> startedClips = [];

    public SoundWatcher()
    {
        Mixer.Started += RememberStartedClip;
        Mixer.SoundRefused += ReportClipOfDisabledSource;
    }

    public void Dispose()
    {
        Mixer.Started -= RememberStartedClip;
        Mixer.SoundRefused -= ReportClipOfDisabledSource;
    }

    public override void Look()
    {
        foreach (var voice in Mixer.Voices)
        {
            if (
                voice is { Source: not null, IsStopped: true, PositionSeconds: < MinAudibleSeconds }
                && startedClips.Contains(voice.Clip)
                && !IsHeard(voice.Clip)
            )
            {
                Report($"the sound {voice.Clip.Name} is stopped in the frame in which it begins");
            }
        }
    }

    /// <summary>Whether the clip can be heard, for example because it was stopped and started again.</summary>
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

    void RememberStartedClip(SoundClip clip) => startedClips.Add(clip);

    void ReportClipOfDisabledSource(SoundClip clip) =>
        Report($"the sound {clip.Name} is played by a source that is switched off");
}
