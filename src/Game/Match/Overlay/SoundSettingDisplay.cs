namespace Strikora.Match;

/// <summary>Updates an element that shows whether the sound is on.</summary>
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
