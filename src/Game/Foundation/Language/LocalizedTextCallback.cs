namespace Strikora.Foundation;

/// <summary>Passes a text to a callback, now and whenever the player changes the language.</summary>
public sealed class LocalizedTextCallback : Component
{
    public required Action<string> show;
    public string key = "";

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= Refresh;

    void Refresh() => show(Loc.Get(key));
}
