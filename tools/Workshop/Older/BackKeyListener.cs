namespace Strikora.Workshop;

/// <summary>
/// Answers the back key while a popup is open that the menu and the match don't know. They would go back behind the popup.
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
