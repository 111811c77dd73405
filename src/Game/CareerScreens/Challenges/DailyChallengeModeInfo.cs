using Engine.Interface;

namespace Strikora.CareerScreens;

/// <summary>A row of the ladder's rewards: the special mode that a division gives.</summary>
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
