using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Menu of the practice categories. Each category unlocks when all earlier ones are finished.</summary>
sealed class PracticeMenu : MenuWindow
{
    public required PracticeCategory[] categories;
    public required Action<int> openCategory;

    int unlockedCategories;

    public void CategoryClicked(int category)
    {
        if (category < unlockedCategories)
        {
            openCategory(category);
        }
        else
        {
            categories[category].Lock.CallAnim(EffectAnimations.Shaking, repeat: false);
        }
    }

    /// <summary>Updates the cards, since a reward claimed in the list changes the number of finished practices.</summary>
    public override void Show()
    {
        base.Show();
        SetAll();
    }

    void SetAll()
    {
        int finished = PracticeListProgress.MaxFinishedId;
        int before = 0;
        unlockedCategories = 0;
        foreach (var (index, card) in categories.Index())
        {
            int count = Database.Pratcises.GetPratcisesCountInCategory(index);
            bool isUnlocked = finished >= before;
            card.UnlockedIcon.Shown = isUnlocked;
            card.LockedIcon.Shown = !isUnlocked;
            card.ProgressText.Text = $"{Math.Clamp(finished - before, 0, count)}/{count}";
            unlockedCategories += isUnlocked ? 1 : 0;
            before += count;
        }
    }
}
