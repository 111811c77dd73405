namespace Strikora.Workshop;

/// <summary>Provider of adverts. This game shows none, so both implementations always decline.</summary>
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
