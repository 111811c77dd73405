using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>Shows a text in the player's language on a label or button, and updates it when the language changes.</summary>
public sealed class LocalizedUIText : Component
{
    public required IShowsText text;
    public string localizationKey = "";
    bool initialized;

    public string LocalizationKey
    {
        set => localizationKey = value;
    }

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= Refresh;

    void Refresh()
    {
        if (localizationKey == "")
        {
            return;
        }
        string now = Loc.Get(localizationKey);
        if (initialized && now == text.Text)
        {
            return;
        }
        text.Text = now;
        initialized = true;
    }
}
