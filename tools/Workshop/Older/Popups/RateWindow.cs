using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Popup that asks the player to rate the game. The rating is neither stored nor sent.</summary>
public sealed class RateWindow : UnusedPopup
{
    const float ThanksSeconds = 2;
    static readonly Colour greyColor = new(50, 50, 50);

    // The page with the question and the page with the thanks.
    public required Element rateWindow;
    public required Element thanksWindow;

    public Image[] stars = [];
    IRateWindowClient? _client;

    protected override void OnStart()
    {
        base.OnStart();
        rateWindow.Shown = true;
        thanksWindow.Shown = false;
    }

    public void Setup(IRateWindowClient? client)
    {
        _client = client;
        foreach (var star in stars)
        {
            star.Colour = greyColor;
        }
        Open();
    }

    public void RateStar(int rating)
    {
        if (!isUp)
        {
            return;
        }
        for (int i = 0; i < stars.Length && i < rating; i++)
        {
            stars[i].Colour = Core.CareerColor;
        }
        AudioManager.PlayClick();
        Run(ShowThanks());
    }

    IEnumerator<Wait> ShowThanks()
    {
        rateWindow.Shown = false;
        thanksWindow.Shown = true;
        yield return Wait.Seconds(ThanksSeconds);
        if (!isUp)
        {
            yield break;
        }
        animator.Set("hide");
        isUp = false;
    }

    /// <summary>Closes the popup without a rating, and counts the sessions until the next question from 0 again.</summary>
    public override void Cancel()
    {
        GameData.SetInt(Core.ShowRateDialogKey, 0);
        GameData.SetInt(Core.RateDialogSubmittedKey, 0);
        GameData.SetInt(Core.SessionsStartedSinceRate, 0);
        Close();
    }

    public void HideFinished()
    {
        var client = _client;
        _client = null;
        client?.DialogRatePopupHideCallback();
    }
}
