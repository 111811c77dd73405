using Engine.Sound;

namespace Strikora.Foundation;

/// <summary>The clips of one sound type.</summary>
public sealed class GameSound(SoundType type, params SoundClip[] clips)
{
    public SoundType Type { get; } = type;
    public bool Muted { get; init; }
    public float VolumeMod { get; init; } = 1;

    public IReadOnlyList<SoundClip> Clips => clips;

    public SoundClip? GetClip(int index) => index >= 0 && index < clips.Length ? clips[index] : null;

    public SoundClip? GetRandomClip() =>
        clips.Length < 2 ? GetClip(0) : clips[GameRandom.Presentation.Range(0, clips.Length)];
}
