namespace Engine.Sound;

/// <summary>A playing clip. Voices are pooled, so that playing allocates nothing.</summary>
sealed class Voice
{
    public AudioSource? Source;
    public SoundClip Clip = null!;

    /// <summary>
    /// Whether this is the source's own clip, not a one-shot clip. A source plays its own clip only once at a time.
    /// </summary>
    public bool PlaysOwnClip;
    public bool Loops;
    public bool IsPaused;
    public bool IsStopped;
    public float Volume;

    /// <summary>Position in the clip in seconds.</summary>
    public double PositionSeconds;

    /// <summary>
    /// Volume at the end of the last buffer. The next buffer changes the volume gradually, since a sudden change would
    /// click.
    /// </summary>
    public float CurrentVolume;

    /// <summary>Factor on the volume: 1 while the sound plays, falling to 0 after it has been stopped.</summary>
    public float FadeFactor;

    public bool IsHeard => Source != null && !IsStopped && !IsPaused;
}
