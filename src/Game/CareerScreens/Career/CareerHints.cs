using Engine.Interface;

namespace Strikora.CareerScreens;

/// <summary>
/// Two hint bubbles on the career map. Each is shown only once, first the one at the focus button, later the one at the
/// kit button.
/// </summary>
public sealed class CareerHints
{
    const string Key = "focusBubble";

    // Values of the preference: the last hint that was shown.
    const int NoneShown = 0;
    const int FocusShown = 1;
    const int KitShown = 2;

    public required Element FocusBubble { get; init; }
    public required Element KitBubble { get; init; }

    public void OfferFocusHint() => Offer(FocusBubble, after: NoneShown, FocusShown);

    public void OfferKitHint()
    {
        if (!FocusBubble.Shown)
        {
            Offer(KitBubble, after: FocusShown, KitShown);
        }
    }

    public void Hide()
    {
        FocusBubble.Shown = false;
        KitBubble.Shown = false;
    }

    static void Offer(Element bubble, int after, int next)
    {
        if (Preferences.GetInt(Key) == after)
        {
            Preferences.SetInt(Key, next);
            bubble.Shown = true;
            bubble.Arrive(0, 40);
        }
    }
}
