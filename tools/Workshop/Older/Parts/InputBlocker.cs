using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Fills the screen behind a window, keeps clicks from what lies below, and closes the window by them.</summary>
public sealed class InputBlocker : Component
{
    public required Element area;
    public IClosingWindow? relatedWindow;

    protected override void OnWake() =>
        area.Touch.Clicked += () =>
        {
            if (relatedWindow is { Closed: false } window)
            {
                window.Close();
            }
        };
}
