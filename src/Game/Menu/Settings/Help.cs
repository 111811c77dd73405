using Engine.Interface;

namespace Strikora.Menu;

/// <summary>How to play, and who made it.</summary>
public sealed class Help : MenuWindow
{
    public Label? versionText;

    protected override void OnStart()
    {
        base.OnStart();
        if (versionText != null)
        {
            versionText.Text = Device.Version;
        }
    }
}
