namespace Strikora.Minigames;

/// <summary>Plays the sounds for successes and mistakes in mini-games.</summary>
static class GameSounds
{
    public static void PlayHit() => Play(SoundType.PratciseCheckpoint);

    public static void PlayMiss() => Play(SoundType.PratciseCheckpointFail);

    public static void Play(SoundType type) => AudioManager.Instance?.PlayRandomSoundOfType(type, oneShot: true);
}
