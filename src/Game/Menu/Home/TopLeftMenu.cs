using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The header: back, home and title on the left, energy, coins and the shop on the right.</summary>
public sealed class TopLeftMenu : MenuWindow
{
    public const float Height = 100;
    const float SlideSpeed = 4;
    const float ScaleSpeed = 8;

    /// <summary>The header's content, which slides in from above.</summary>
    public required Element mainTr;

    /// <summary>Darkens the screen behind the header and a little below it.</summary>
    public required Element shade;
    public required Button homeButton;
    public required Button backButton;

    /// <summary>
    /// Symbol of the back key on the home button. It is shown on screens without a back button, where that key leads
    /// home.
    /// </summary>
    public required Element backKeySymbol;
    public required Label headerText;

    /// <summary>Mark on the home button, shown when the home screen has something new.</summary>
    public required Element pointIndicator;
    public required CurrencyText currencyText;
    public required EnergyText energyText;

    float _scalerTimer;
    float _scalerNewMatch;
    float _animTimer;
    bool _headerAnim;
    bool _showHeader;

    /// <summary>Whether the header is visible or sliding in.</summary>
    public bool IsOpen => _showHeader;

    protected override void OnStart()
    {
        base.OnStart();
        UpdatePosition();
    }

    public void HomeButton() => Menu.ResetWindows(true);

    public void ShopButton(int tab) => Menu.ShopClicked(tab, audio: true, setPrevContext: true);

    public void HomeButtonActive(bool active) => homeButton.Shown = active;

    /// <summary>Shows the given buttons. All buttons are hidden when the header has slid out.</summary>
    public void ButtonsActive(bool home, bool settings, bool back)
    {
        homeButton.Shown |= home;
        backButton.Shown |= back;
    }

    /// <summary>Shows the header without its back button, for screens that only lead home.</summary>
    public void ShowOnlyHomeButton(string text)
    {
        HomeButtonActive(true);
        backButton.Shown = false;
        HeaderActive(active: true, xpBar: false, text, shop: false);
    }

    /// <param name="xpBar">Has no effect: the header doesn't show experience points.</param>
    /// <param name="shop">Whether the header scales with the window's height, as the shop's screens do.</param>
    public void HeaderActive(bool active, bool xpBar, string text, bool shop)
    {
        if (active)
        {
            mainCanvas.Shown = true;
            headerText.Text = text;
            CurrencyActive(true);
            EnergyActive(true);
            _scalerNewMatch = shop ? 1 : 0;
            _scalerTimer = 0;
            if (!_showHeader)
            {
                mainCanvas.HeightWeightOverride = _scalerNewMatch;
            }
        }
        _headerAnim = true;
        _showHeader = active;
    }

    public void CurrencyActive(bool active)
    {
        currencyText.SetState(active);
        currencyText.UpdateCurrency();
    }

    public void EnergyActive(bool active)
    {
        energyText.SetState(active);
        energyText.UpdateEnergy();
    }

    public void UpdateCurrency(int value) => currencyText.UpdateCurrencyAnim(value);

    public void UpdateEnergy(int value) => energyText.UpdateEnergyAnim(value);

    public void ExclamationPoint(bool active) => pointIndicator.Shown = active;

    public static float GetCurvedValue(float t) => Tween.EaseOut(t);

    protected override void OnUpdate()
    {
        backKeySymbol.Shown = !backButton.Shown;
        if (_headerAnim)
        {
            Slide();
        }
        if (mainCanvas.HeightWeightOverride is { } match && match != _scalerNewMatch)
        {
            mainCanvas.HeightWeightOverride = Maths.Lerp(
                match,
                _scalerNewMatch,
                _scalerTimer += Time.UnscaledDelta * ScaleSpeed
            );
        }
        // In wide windows, the header is larger than the screen below it, whose headings must not lie in the shade.
        shade.Scale = new(1, MathF.Min(mainCanvas.Size.Y / Canvas.ReferenceSize.Y, 1));
        if (Menu.Wallet.IsRefilling(out int seconds, out int count))
        {
            energyText.UpdateEnergyAnim(count);
        }
        energyText.UpdateRefillText(Menu.Wallet.IsEnergyCapped(), seconds);
    }

    void Slide()
    {
        // A fading picture of the last screen still shows the header. The real header therefore disappears at once, and
        // doesn't slide over the next screen's title.
        bool isGone = !_showHeader && Stage.Main.IsNewScreenMostlyCovered;
        _animTimer = isGone ? 0 : Maths.MoveTowards(_animTimer, _showHeader ? 1 : 0, Time.UnscaledDelta * SlideSpeed);
        _headerAnim = _animTimer != (_showHeader ? 1 : 0);
        if (_animTimer == 0 && !_showHeader)
        {
            mainCanvas.Shown = false;
            homeButton.Shown = false;
            backButton.Shown = false;
        }
        UpdatePosition();
    }

    void UpdatePosition()
    {
        float shown = Height * GetCurvedValue(_animTimer);
        mainTr.Position = mainTr.Position with { Y = shown - Height / 2 };
        mainTr.RemainingMovement = new(0, Height - shown);
        mainTr.IsLeaving = !_showHeader;
    }
}
