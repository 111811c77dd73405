using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The categories of practices. Each opens when all before it are finished.</summary>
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

    /// <summary>A claim in the list changes the counts.</summary>
    public override void Show()
    {
        base.Show();
        SetAll();
    }

    void SetAll()
    {
        int finished = PracticePath.MaxFinishedId;
        int before = 0;
        unlockedCategories = 0;
        foreach (var (index, card) in categories.Index())
        {
            int count = Database.Pratcises.GetPratcisesCountInCategory(index);
            bool isUnlocked = finished >= before;
            card.Unlocked.Shown = isUnlocked;
            card.Locked.Shown = !isUnlocked;
            card.CompleteText.Text = $"{Math.Clamp(finished - before, 0, count)}/{count}";
            unlockedCategories += isUnlocked ? 1 : 0;
            before += count;
        }
    }
}
