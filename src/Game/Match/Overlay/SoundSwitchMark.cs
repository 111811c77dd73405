namespace Strikora.Match;

/// <summary>Keeps whatever shows the sound switch in step with it.</summary>
public sealed class SoundSwitchMark : Component
{
    public required Action<bool> show;

    protected override void OnEnabled()
    {
        SoundSettings.SoundSettingToggled += show;
        show(SoundSettings.Sounds);
    }

    protected override void OnDisabled() => SoundSettings.SoundSettingToggled -= show;
}
