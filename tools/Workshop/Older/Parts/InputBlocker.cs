using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// Covers the screen behind a window: blocks clicks on everything below, and closes the window when clicked.
/// </summary>
public sealed class InputBlocker : Component
{
    public required Element clickArea;
    public IClosableWindow? relatedWindow;

    protected override void OnWake() =>
        clickArea.PointerEvents.Clicked += () =>
        {
            if (relatedWindow is { Closed: false } window)
            {
                window.Close();
            }
        };
}
