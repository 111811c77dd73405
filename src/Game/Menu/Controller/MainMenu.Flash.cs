using Engine.Interface;

namespace Strikora.Menu;

// The colour that flashes behind the screen when a button of the home screen is pressed, and stays until the player returns
// home.
partial class MainMenu
{
    public Image? bgEffectImage;

    /// <summary>Opacity (0 to 1) to which the flash fades in.</summary>
    public float baseAlpha = .5f;
    bool _isUp;
    bool _isClick;

    public void MainMenuButtonDown(MainMenuButton button)
    {
        if (button.Context != CurrentContext && bgEffectImage != null)
        {
            Run(Flash(button.BaseColor));
        }
    }

    public void MainMenuButtonUp(MainMenuButton button) => _isUp |= button.Context != CurrentContext;

    IEnumerator<Wait> Flash(Colour colour)
    {
        bgEffectImage!.Shown = true;
        bgEffectImage.Colour = colour;
        bgEffectImage.Alpha = 0;
        yield return Wait.NextFrame;
        for (float t = 0; t < 1; )
        {
            t = Math.Min(1, t + Time.Delta / (2 * baseAlpha));
            bgEffectImage.Alpha = baseAlpha * t;
            if (t < 1)
            {
                yield return Wait.NextFrame;
            }
        }
    }

    /// <summary>Hides the flash after a press that has opened no screen.</summary>
    void UpdateFlash()
    {
        if (_isUp && !_isClick)
        {
            HideFlash();
        }
        _isUp = false;
        _isClick = false;
    }

    void HideFlash() => bgEffectImage?.Shown = false;

    /// <summary>Records that a press has opened a screen, so that its flash stays visible.</summary>
    void Clicked(bool audio)
    {
        _isClick = true;
        if (audio)
        {
            AudioManager.PlayClick();
        }
    }
}
