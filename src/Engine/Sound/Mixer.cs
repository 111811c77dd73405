namespace Engine.Sound;

/// <summary>
/// Adds up everything that sounds. The speakers' thread asks it for more; without speakers the time of the game passes
/// instead, so that every sound ends when it should.
/// </summary>
static class Mixer
{
    public const int Rate = 44100;
    const int MostVoices = 48;
    const float Loud = .7f; // from here on peaks are rounded off

    static readonly Voice[] voices = [.. Enumerable.Range(0, MostVoices).Select(_ => new Voice())];
    static readonly Lock door = new();

    /// <summary>Sounds go on, but nothing is heard.</summary>
    public static bool IsMuted { get; set; }

    static Mixer() =>
        World.FrameBegins += () =>
        {
            if (!Speakers.ArePlaying)
            {
                Pass(Time.UnscaledDelta);
            }
        };

    public static void Play(AudioSource source, SoundClip clip, float volume, bool main, bool loops)
    {
        if (Speakers.AreOn)
        {
            clip.Prepare();
        }
        lock (door)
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
                voice.IsMain = main;
                voice.Loops = loops;
                voice.At = 0;
                voice.Gain = -1;
                voice.Paused = false;
                voice.Stopped = false;
                return;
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

    public static void Stop(AudioSource source, bool onlyMain = false)
    {
        lock (door)
        {
            foreach (var voice in voices)
            {
                if (voice.Source == source && (voice.IsMain || !onlyMain))
                {
                    voice.Stopped = true;
                }
            }
        }
    }

    public static void Pause(AudioSource source, bool pause)
    {
        lock (door)
        {
            foreach (var voice in voices)
            {
                if (voice.Source == source)
                {
                    voice.Paused = pause;
                }
            }
        }
    }

    public static void Pass(float seconds)
    {
        lock (door)
        {
            foreach (var voice in voices)
            {
                if (voice.Source == null || (voice.Paused && !voice.Stopped))
                {
                    continue;
                }
                voice.At += seconds;
                if (voice.Stopped || (voice.At >= voice.Clip.Length && !voice.Loops))
                {
                    voice.Source = null;
                }
            }
        }
    }

    /// <summary>The next stretch, left and right in turn.</summary>
    /// <param name="loops">Of the looping sounds, or else of all the others.</param>
    public static void Mix(Span<float> sound, bool loops)
    {
        sound.Clear();
        lock (door)
        {
            foreach (var voice in voices)
            {
                if (voice.Source != null && voice.Loops == loops)
                {
                    Add(voice, sound);
                }
            }
        }
        for (int i = 0; i < sound.Length; i++)
        {
            float over = MathF.Abs(sound[i]) - Loud;
            if (over > 0)
            {
                sound[i] = MathF.CopySign(Loud + (1 - Loud) * over / (over + 1 - Loud), sound[i]);
            }
        }
    }

    static void Add(Voice voice, Span<float> sound)
    {
        if (voice.Clip.Failed)
        {
            voice.Source = null;
        }
        if (voice.Clip.Samples is not { Length: > 0 } samples || voice.Source == null)
        {
            return;
        }
        float wanted =
            voice.Stopped || voice.Paused || IsMuted ? 0 : voice.Volume * voice.Source.Volume * voice.Clip.Gain;
        if (voice.Gain < 0)
        {
            voice.Gain = wanted; // a beginning is not softened: it carries the attack
        }
        if (!voice.Paused || voice.Gain > 0)
        {
            int channels = voice.Clip.Channels;
            int length = samples.Length / channels;
            int at = (int)Math.Round(voice.At * Rate);
            int count = sound.Length / 2;
            float gain = voice.Gain / 32768;
            float step = (wanted - voice.Gain) / 32768 / count;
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
                sound[2 * i] += samples[at * channels] * gain;
                sound[2 * i + 1] += samples[at * channels + channels - 1] * gain;
            }
            voice.At = at / (double)Rate;
            voice.Gain = wanted;
            if (at >= length && !voice.Loops)
            {
                voice.Source = null;
            }
        }
        if (voice.Stopped)
        {
            voice.Source = null;
        }
    }
}
