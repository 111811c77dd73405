using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The celebration of the player's new level, which also shows what that level unlocks.</summary>
public sealed class LevelUp : PromotionCelebration
{
    public required Element rewardObj;
    public required Image icon;
    public required Label rewardText;

    protected override void OnStart()
    {
        base.OnStart();
        MainMenu.Instance?.SetupLevelUp(this);
    }

    public void Setup(LevelingSettings levels, int oldLevel, int newLevel)
    {
        SetBadges(levels.GetSprite(oldLevel) ?? "", levels.GetSprite(newLevel) ?? "");
        rewardObj.Shown = false;
        if (
            levels.GetRewardSprite(newLevel) is { Length: > 0 } sprite
            && levels.GetRewardKey(newLevel) is { Length: > 0 } key
        )
        {
            rewardObj.Shown = true;
            icon.Sprite = sprite;
            rewardText.Text = Loc.Get(key);
        }
    }

    protected override void EventOut() => Menu.LevelUpEnd();
}
