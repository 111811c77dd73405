namespace Strikora.Minigames;

/// <summary>How a mini-game answers the player.</summary>
static class GameSounds
{
    public static void Hit() => Play(SoundType.PratciseCheckpoint);

    public static void Miss() => Play(SoundType.PratciseCheckpointFail);

    public static void Play(SoundType type) => AudioManager.Instance?.PlayRandomSoundOfType(type, oneShot: true);
}
