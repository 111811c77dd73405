using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>The base of the popups that only development scenes open. They take input only while they show.</summary>
[Order(UpdateOrder.Controls)]
public abstract class DormantPopup : GameWindow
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
        // Taken before the menu's update, which would ask whether to quit.
        if (isUp && Input.TakeBack())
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
        AudioManager.Click();
    }
}
