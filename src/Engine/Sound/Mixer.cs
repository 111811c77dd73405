namespace Engine.Sound;

/// <summary>
/// Mixes all playing sounds for the sound device. Without a device, the sounds advance with the game's time, so that each
/// still ends when it should.
/// </summary>
static class Mixer
{
    public const int SampleRate = 44100;
    const int MaxVoices = 48;
    const float MaxSampleValue = 32768;
    const float UnsetVolume = -1;
    const float FadeOutSeconds = .25f; // stopped sounds fade out, since a sudden end of the crowd's roar would sound like a fault
    const float SoftClipLevel = .7f; // level above which peaks are compressed

    static readonly Voice[] voices = [.. Enumerable.Range(0, MaxVoices).Select(_ => new Voice())];
    static readonly Lock voicesLock = new();

    /// <summary>Raised when a sound begins, whether or not there is a sound device.</summary>
    public static event Action<SoundClip>? Started;

    /// <summary>Raised when a disabled source is asked to play a sound, which therefore isn't heard.</summary>
    public static event Action<SoundClip>? SoundRefused;

    public static ReadOnlySpan<Voice> Voices => voices;

    /// <summary>Whether the output is silent. The sounds themselves go on.</summary>
    public static bool IsMuted { get; set; }

    static Mixer() =>
        World.FramePartStarted += () =>
        {
            if (!SoundDevice.IsPlaying)
            {
                AdvanceSilently(Time.UnscaledDelta);
            }
        };

    public static void Play(AudioSource source, SoundClip clip, float volume, bool ownClip, bool loops)
    {
        Started?.Invoke(clip);
        if (SoundDevice.IsOn)
        {
            clip.Prepare();
        }
        lock (voicesLock)
        {
            foreach (var voice in voices)
            {
                if (voice.Source != null)
                {
                    continue;
                }
                voice.Source = source;
                voice.Clip = clip;
                voice.Volume = volume;
                voice.PlaysOwnClip = ownClip;
                voice.Loops = loops;
                voice.PositionSeconds = 0;
                voice.CurrentVolume = UnsetVolume;
                voice.FadeFactor = 1;
                voice.IsPaused = false;
                voice.IsStopped = false;
                return;
            }
        }
    }

    public static void ReportRefusedSound(SoundClip clip) => SoundRefused?.Invoke(clip);

    /// <summary>Decodes the clips that have been playing without a sound device. Called when the device opens.</summary>
    public static void Prepare()
    {
        lock (voicesLock)
        {
            foreach (var voice in voices)
            {
                if (voice.Source != null)
                {
                    voice.Clip.Prepare();
                }
            }
        }
    }

    public static bool IsHeard(AudioSource source)
    {
        foreach (var voice in voices)
        {
            if (voice.IsHeard && voice.Source == source)
            {
                return true;
            }
        }
        return false;
    }

    public static void Stop(AudioSource source, bool onlyOwnClip = false)
    {
        lock (voicesLock)
        {
            foreach (var voice in voices)
            {
                if (voice.Source == source && (voice.PlaysOwnClip || !onlyOwnClip))
                {
                    voice.IsStopped = true;
                }
            }
        }
    }

    public static void Pause(AudioSource source, bool pause)
    {
        lock (voicesLock)
        {
            foreach (var voice in voices)
            {
                if (voice.Source == source)
                {
                    voice.IsPaused = pause;
                }
            }
        }
    }

    static void AdvanceSilently(float seconds)
    {
        lock (voicesLock)
        {
            foreach (var voice in voices)
            {
                if (voice.Source == null || (voice.IsPaused && !voice.IsStopped))
                {
                    continue;
                }
                voice.PositionSeconds += seconds;
                if (voice.IsStopped || (voice.PositionSeconds >= voice.Clip.LengthSeconds && !voice.Loops))
                {
                    voice.Source = null;
                }
            }
        }
    }

    /// <summary>Fills a buffer with the next samples, left and right interleaved.</summary>
    /// <param name="mixesLoops">True for the looping sounds, false for all the others.</param>
    public static void Mix(Span<float> buffer, bool mixesLoops)
    {
        buffer.Clear();
        lock (voicesLock)
        {
            foreach (var voice in voices)
            {
                if (voice.Source != null && voice.Loops == mixesLoops)
                {
                    Add(voice, buffer);
                }
            }
        }
        for (int i = 0; i < buffer.Length; i++)
        {
            float excess = MathF.Abs(buffer[i]) - SoftClipLevel;
            if (excess > 0)
            {
                buffer[i] = MathF.CopySign(
                    SoftClipLevel + (1 - SoftClipLevel) * excess / (excess + 1 - SoftClipLevel),
                    buffer[i]
                );
            }
        }
    }

    static void Add(Voice voice, Span<float> buffer)
    {
        if (voice.Clip.HasFailed || (voice.IsStopped && (voice.Clip.Samples == null || voice.CurrentVolume <= 0)))
        {
            voice.Source = null;
        }
        if (voice.Clip.Samples is not { Length: > 0 } samples || voice.Source == null)
        {
            return;
        }
        if (voice.IsStopped)
        {
            voice.FadeFactor = MathF.Max(0, voice.FadeFactor - buffer.Length / 2 / (FadeOutSeconds * SampleRate));
        }
        float wanted =
            voice.IsPaused || IsMuted ? 0 : voice.Volume * voice.Source.Volume * voice.Clip.Gain * voice.FadeFactor;
        if (voice.CurrentVolume < 0)
        {
            voice.CurrentVolume = voice.Loops ? 0 : wanted; // effects start at full volume; loops, such as the crowd, fade in, since they would click
        }
        if (!voice.IsPaused || voice.CurrentVolume > 0)
        {
            int channels = voice.Clip.ChannelCount;
            int length = samples.Length / channels;
            int at = (int)Math.Round(voice.PositionSeconds * SampleRate);
            int count = buffer.Length / 2;
            float gain = voice.CurrentVolume / MaxSampleValue;
            float step = (wanted - voice.CurrentVolume) / MaxSampleValue / count;
            for (int i = 0; i < count; i++, at++, gain += step)
            {
                if (at >= length)
                {
                    if (!voice.Loops)
                    {
                        break;
                    }
                    at = 0;
                }
                buffer[2 * i] += samples[at * channels] * gain;
                buffer[2 * i + 1] += samples[at * channels + channels - 1] * gain;
            }
            voice.PositionSeconds = at / (double)SampleRate;
            voice.CurrentVolume = wanted;
            if (at >= length && !voice.Loops)
            {
                voice.Source = null;
            }
        }
    }
}
