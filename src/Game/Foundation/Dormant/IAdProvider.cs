namespace Strikora.Foundation;

/// <summary>Whoever would show adverts. This game has none: the two providers always say no.</summary>
public interface IAdProvider
{
    void SetGDPRConsent(bool c);
    bool ShowRewarded();
    bool ShowInterstitial();
    AdState CurrentAdState { get; }
    bool ShowAdIfPossible(bool rewarded, out bool shown);
    void ResetValues();
    bool RewardedGiveReward { get; }
    bool IsRewardedLoaded { get; }
    void RequestRewardedVideo();
    bool IsRequestingRewardAd { get; }
    void StartCooldown();
    bool IsOnCooldown { get; }
}
