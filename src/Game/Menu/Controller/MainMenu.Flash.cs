using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Menu;

// The colour that a pressed home button throws behind everything. It stays as long as what the press has opened.
partial class MainMenu
{
    public Image? bgEffectImage;

    /// <summary>How strong it becomes.</summary>
    public float baseAlpha = .5f;
    bool _isUp;
    bool _isClick;

    public void MainMenuButtonDown(MainMenuButton button)
    {
        if (button.Context != _currentContext && bgEffectImage != null)
        {
            Run(Flash(button.BaseColor));
        }
    }

    public void MainMenuButtonUp(MainMenuButton button) => _isUp |= button.Context != _currentContext;

    IEnumerator<Wait> Flash(Colour colour)
    {
        (bgEffectImage!.Shown, bgEffectImage.Colour, bgEffectImage.Alpha) = (true, colour, 0);
        yield return Wait.Frame;
        for (float t = 0; t < 1; )
        {
            t = Math.Min(1, t + Time.Delta / (2 * baseAlpha));
            bgEffectImage.Alpha = baseAlpha * t;
            if (t < 1)
            {
                yield return Wait.Frame;
            }
        }
    }

    protected override void OnUpdate()
    {
        if (_isUp && !_isClick)
        {
            HideFlash();
        }
        _isUp = false;
        _isClick = false;
        if (Input.BackPressed)
        {
            DeviceBackClicked();
        }
    }

    void HideFlash()
    {
        if (bgEffectImage != null)
        {
            bgEffectImage.Shown = false;
        }
    }
}
