using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The help screen: the controls and the version.</summary>
public sealed class Help : MenuWindow
{
    public required Label versionText;

    protected override void OnStart()
    {
        base.OnStart();
        versionText.Text = Device.Version;
    }
}
