using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Keeps a text that stands in the world in the player's language, in capitals.</summary>
public sealed class LocalizedTextMesh : Component
{
    const int AboveItsGround = 1;

    public WorldText? text;
    public string localizationKey = "";

    protected override void OnWake()
    {
        text ??= Get<WorldText>();
        text?.Order += AboveItsGround;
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
