namespace Engine.Sound;

/// <summary>Plays sound in a scene: one clip of its own, and any number of one-shot clips.</summary>
public sealed class AudioSource : Component
{
    /// <summary>What <see cref="Play"/> plays.</summary>
    public SoundClip? Clip { get; set; }
    public bool Loops { get; set; }

    /// <summary>0 to 1, for all that it plays.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Any of its sounds is heard.</summary>
    public bool IsPlaying => Mixer.IsHeard(this);

    /// <summary>Its own clip from the beginning.</summary>
    public void Play()
    {
        Mixer.Stop(this, onlyMain: true);
        if (Clip != null)
        {
            Start(Clip, volume: 1, main: true, Loops);
        }
    }

    public void PlayOneShot(SoundClip clip, float volume = 1) => Start(clip, volume, main: false, loops: false);

    void Start(SoundClip clip, float volume, bool main, bool loops)
    {
        if (IsActiveAndEnabled)
        {
            Mixer.Play(this, clip, volume, main, loops);
        }
        else
        {
            Mixer.Refuse(clip);
        }
    }

    public void Stop() => Mixer.Stop(this);

    public void Pause() => Mixer.Pause(this, pause: true);

    public void Resume() => Mixer.Pause(this, pause: false);

    protected override void OnDisabled() => Stop();
}
