namespace Strikora.Foundation;

/// <summary>Plays a scene's sounds. Each scene that is heard has one.</summary>
public sealed class AudioManager : Component
{
    static AudioManager? _instance;

    /// <summary>Silences this player altogether.</summary>
    public bool muteSounds;
    public float volumeMod = 1;
    /// <summary>Seconds between two random plays of one kind, so that they don't pile up; 0 allows any.</summary>
    public float playTimeout = .1f;

    /// <summary>The present scene's player; none where a scene has none.</summary>
    public static AudioManager? Instance => _instance.Alive() ?? (_instance = World.Find<AudioManager>());

    public bool IsPlaying => throw new NotImplementedException();

    /// <summary>One of the kind's sounds by chance.</summary>
    public void PlayRandomSoundOfType(SoundType type, bool oneShot) => throw new NotImplementedException();
    public void PlaySoundOfType(SoundType type, int index) => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
    public void Pause(bool pause) => throw new NotImplementedException();
    public void ToggleSounds(bool t) => throw new NotImplementedException();
}
