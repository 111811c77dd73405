namespace Engine.Sound;

/// <summary>Plays sound in a scene: one clip of its own, and any number of one-shot clips.</summary>
public sealed class AudioSource : Component
{
    /// <summary>The clip that <see cref="Play"/> plays.</summary>
    public SoundClip? Clip { get; set; }
    public bool Loops { get; set; }

    /// <summary>Volume from 0 to 1 of everything that the source plays.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Whether any sound of this source is playing.</summary>
    public bool IsPlaying => Mixer.IsHeard(this);

    public void Play()
    {
        Mixer.Stop(this, onlyOwnClip: true);
        if (Clip != null)
        {
            Start(Clip, volume: 1, ownClip: true, Loops);
        }
    }

    public void PlayOneShot(SoundClip clip, float volume = 1) => Start(clip, volume, ownClip: false, loops: false);

    void Start(SoundClip clip, float volume, bool ownClip, bool loops)
    {
        if (IsActiveAndEnabled)
        {
            Mixer.Play(this, clip, volume, ownClip, loops);
        }
        else
        {
            Mixer.ReportRefusedSound(clip);
        }
    }

    public void Stop() => Mixer.Stop(this);

    public void Pause() => Mixer.Pause(this, pause: true);

    public void Resume() => Mixer.Pause(this, pause: false);

    protected override void OnDisabled() => Stop();
}
