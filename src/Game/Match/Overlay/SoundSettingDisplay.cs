namespace Strikora.Match;

/// <summary>Updates whatever shows whether the sound is on, when the player switches it.</summary>
public sealed class SoundSettingDisplay : Component
{
    public required Action<bool> show;

    protected override void OnEnabled()
    {
        SoundSettings.SoundSettingToggled += show;
        show(SoundSettings.Sounds);
    }

    protected override void OnDisabled() => SoundSettings.SoundSettingToggled -= show;
}
