using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>What the popups share that nothing opens yet: they take the pointer only while they show.</summary>
public abstract class DormantPopup : GameWindow
{
    public required StateMachine animator;
    protected bool isUp;

    public bool IsUp => isUp;

    public override void Show()
    {
        base.Show();
        if (mainCanvas != null)
        {
            mainCanvas.TakesInput = true;
        }
    }

    public override void Hide()
    {
        base.Hide();
        if (mainCanvas != null)
        {
            mainCanvas.TakesInput = false;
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
