using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The help screen: the controls and the version.</summary>
public sealed class Help : MenuWindow
{
    public required Label versionText;

    /// <summary>Names the key for full screen. It is hidden while the player uses the touch screen.</summary>
    public required Element fullScreenText;

    protected override void OnStart()
    {
        base.OnStart();
        versionText.Text = Device.Version;
    }

    protected override void OnUpdate() => fullScreenText.Shown = Input.LastUsedDevice != InputDevice.Touch;
}
