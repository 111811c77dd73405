namespace Strikora.Workshop;

/// <summary>
/// Handles the back key for a popup that the menu and the match don't know. Without this, the screen behind
/// the popup would react to the key.
/// </summary>
[Order(UpdateOrder.Controls)]
sealed class BackKeyListener : Component
{
    public required GameWindow window;
    public required Action pressed;

    protected override void OnUpdate()
    {
        if (VisibleScreen.CanReceiveInput(window.mainCanvas) && Input.ConsumeBack())
        {
            pressed();
        }
    }
}
