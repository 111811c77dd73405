using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Shows a 3D text in the player's language, in capital letters.</summary>
public sealed class LocalizedTextMesh : Component
{
    const int OrderAboveBackground = 1;

    public WorldText? text;
    public string localizationKey = "";

    protected override void OnWake()
    {
        text ??= Get<WorldText>();
        text?.Order += OrderAboveBackground;
    }

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= Refresh;

    void Refresh()
    {
        if (localizationKey != "" && text != null)
        {
            text.Text = Loc.Get(localizationKey).ToUpperInvariant();
        }
    }
}
