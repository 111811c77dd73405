using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>The name and crest of a team on a screen. The team on the pitch is a class of its own.</summary>
public sealed class Team
{
    public Image? logo;
    public required Label teamName;
    public Image? logo2;

    public void ShowName(bool isShown) => teamName.Shown = isShown;

    public void SetName(string name) => teamName.Text = name.ToUpperInvariant();

    public void SetLogo(Sprite? s) => logo?.Sprite = s;

    public void SetLogo2(Sprite? s) => logo2?.Sprite = s;
}
