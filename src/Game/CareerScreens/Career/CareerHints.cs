using Engine.Interface;

namespace Strikora.CareerScreens;

/// <summary>
/// Two hint bubbles on the career map. Each is shown only once, first the one at the focus button, later the one at the
/// kit button.
/// </summary>
public sealed class CareerHints
{
    const string Key = "focusBubble";

    // Values of the preference that stores which hint was shown last.
    const int NoHintShownState = 0;
    const int FocusHintShownState = 1;
    const int KitHintShownState = 2;

    public required Element FocusBubble { get; init; }
    public required Element KitBubble { get; init; }

    public void ShowFocusHintOnce() => ShowOnce(FocusBubble, requiredState: NoHintShownState, FocusHintShownState);

    public void ShowKitHintOnce()
    {
        if (!FocusBubble.Shown)
        {
            ShowOnce(KitBubble, requiredState: FocusHintShownState, KitHintShownState);
        }
    }

    public void Hide()
    {
        FocusBubble.Shown = false;
        KitBubble.Shown = false;
    }

    static void ShowOnce(Element bubble, int requiredState, int newState)
    {
        if (Preferences.GetInt(Key) == requiredState)
        {
            Preferences.SetInt(Key, newState);
            bubble.Shown = true;
            bubble.SlideIn(0, 40);
        }
    }
}
