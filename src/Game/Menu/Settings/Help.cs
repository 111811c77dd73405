using Engine.Interface;

namespace Strikora.Menu;

/// <summary>How to play, and who made it.</summary>
public sealed class Help : MenuWindow
{
    public required Label versionText;

    protected override void OnStart()
    {
        base.OnStart();
        versionText.Text = Device.Version;
    }
}
