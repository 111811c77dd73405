namespace Strikora.Match;

/// <summary>Keeps whatever shows the sound switch in step with it.</summary>
public sealed class SoundSwitchMark : Component
{
    public required Action<bool> show;

    protected override void OnEnabled()
    {
        Game.SoundSettingToggled += show;
        show(Game.Sounds);
    }

    protected override void OnDisabled() => Game.SoundSettingToggled -= show;
}
