using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Base of the popups that only development scenes open. A popup accepts input only while it is visible.</summary>
[Order(UpdateOrder.Controls)]
public abstract class UnusedPopup : GameWindow
{
    public required StateMachine animator;
    protected bool isUp;

    public bool IsUp => isUp;

    public override void Show()
    {
        base.Show();
        mainCanvas?.TakesInput = true;
    }

    public override void Hide()
    {
        base.Hide();
        mainCanvas?.TakesInput = false;
    }

    /// <summary>Closes the popup without an answer.</summary>
    public abstract void Cancel();

    protected override void OnUpdate()
    {
        // Handles the back key before the menu does, because the menu would ask whether to quit the game.
        if (isUp && Input.ConsumeBack())
        {
            Cancel();
        }
    }

    protected void Open()
    {
        animator.Set("show");
        isUp = true;
    }

    protected void Close()
    {
        animator.Set("hide");
        isUp = false;
        AudioManager.PlayClick();
    }
}
