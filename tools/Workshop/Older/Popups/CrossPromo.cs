/*
 * Picks one of two pictures at each Setup and starts the show animation at the end of the frame.
 * Both the button and the back key close it, and HideFinished then hides the window and invokes
 * the callback.
 */
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Popup that advertises one of two other games, chosen at random.</summary>
public sealed class CrossPromo : UnusedPopup
{
    public required Image mainImage;
    public Sprite? promoImgA;
    public Sprite? promoImgB;
    public Action? closed;
    int _promoType;

    public void Setup()
    {
        _promoType = GameRandom.Range(1, 3);
        mainImage.Sprite = _promoType == 1 ? promoImgA : promoImgB;
        // Set before the animation starts, so the popup can already be cancelled during the wait.
        isUp = true;
        Run(ShowAtFrameEnd());
    }

    IEnumerator<Wait> ShowAtFrameEnd()
    {
        yield return Wait.FrameEnd;
        animator.Set("show");
    }

    public void ButtonClicked() => Cancel();

    public override void Cancel()
    {
        if (isUp)
        {
            Close();
        }
    }

    public void HideFinished()
    {
        Hide();
        closed?.Invoke();
    }
}
