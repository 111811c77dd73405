/*
 * Implements IAdProvider without any effect: questions get false, the state is None and requests
 * are ignored. As a component, it lets subclasses be attached to a scene object without code of
 * their own.
 */
namespace Strikora.Workshop;

/// <summary>An advert provider that always declines.</summary>
public abstract class NoAds : Component, IAdProvider
{
    public AdState CurrentAdState => AdState.None;
    public bool RewardedGiveReward => false;
    public bool IsRewardedLoaded => false;
    public bool IsRequestingRewardAd => false;
    public bool IsOnCooldown => false;

    public void SetGDPRConsent(bool c) { }

    public bool ShowRewarded() => false;

    public bool ShowInterstitial() => false;

    /// <summary>
    /// The assignment is also the return value, so both the result and shown are false.
    /// </summary>
    public bool ShowAdIfPossible(bool rewarded, out bool shown) => shown = false;

    public void ResetValues() { }

    public void RequestRewardedVideo() { }

    public void StartCooldown() { }
}
