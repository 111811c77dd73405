using Engine.Interface;

namespace Strikora.CareerScreens;

/// <summary>A row on the rewards tab: the special mode that a division unlocks.</summary>
public sealed class DailyChallengeModeInfo
{
    public required Image icon;
    public required Label modeName;

    public void Setup(DailyChallengeSpecialDefinition item)
    {
        icon.Sprite = item.Icon;
        modeName.Text = item.LocalizedTitle;
    }
}
