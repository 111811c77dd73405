using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// A tab of the achievements screen: a category's name, how many achievements are done, and how many rewards can be
/// claimed.
/// </summary>
public sealed class AchievementCategory : Component
{
    /// <summary>Speed of the progress bar's animation in achievements per second.</summary>
    const float ProgressBarSpeed = 4;

    /// <summary>
    /// Distance in interface units by which a locked tab's name is lowered. A locked tab has no progress bar, so this
    /// centres the name.
    /// </summary>
    const float LockedNameOffset = 18;

    static readonly Fill inactiveFill = Fill.DownwardGradient(Colours.TileTop, Colours.DarkBlue);
    static readonly Fill completedFill = Fill.DownwardGradient(Colours.DoneDark, new(0, 84, 52));

    public required PressArea root;
    public required Shape bg;

    /// <summary>Glow that flashes when the tab is unlocked.</summary>
    public required Element bgGlow;
    public required Image icon;
    public required Image lockImg;
    public required Label nameText;
    public required Element progressGroup;
    public required Label progressText;
    public required ProgressBar progressSlider;
    public required AttentionBadge notificationObject;
    public required DoneBadge doneCanvasGroup;

    AchievementUI? _parent;
    AchievementProgress? _progress;
    Place? namePlaceWhenUnlocked;
    bool isActive;
    int total;
    float _currentSliderValue;
    float _newSliderValue;

    /// <summary>Position of the tab in the list, from 0.</summary>
    public int Id { get; set; }
    public AchievementCategoryType CategoryType { get; private set; }
    public bool Completed { get; private set; }
    public bool IsLocked { get; private set; }
    public bool HasClaimableRewards => notificationObject.Shown;

    public void Init(AchievementUI parent, AchievementProgress progress, AchievementCategoryType type)
    {
        _parent = parent;
        _progress = progress;
        CategoryType = type;
        IsLocked =
            Preferences.GetInt(AchievementUI.CategoriesUnlockedKey) != AchievementUI.CategoriesUnlockedValue
            && type is not (AchievementCategoryType.General or AchievementCategoryType.Basics);
        root.Clicked += () => parent.CategoryClick(this);
    }

    /// <summary>
    /// Counts the category's completed achievements and claimable rewards. With <paramref name="isUpdate"/>, the tab
    /// animates the change; otherwise it shows the new state at once.
    /// </summary>
    public void UpdateProgress(bool isUpdate)
    {
        if (_progress == null || _parent == null)
        {
            return;
        }
        var achievements = _progress.GetByCategory(CategoryType);
        int news = achievements.Count(one => one.IsClaimable);
        total = achievements.Count;
        _newSliderValue = achievements.Count(one => one.IsDone) - (isUpdate ? _parent.ClaimAnimationsRunning() : 0);
        notificationObject.Shown = news > 0;
        notificationObject.Text = news.ToString(CultureInfo.InvariantCulture);
        StopCoroutines();
        if (isUpdate)
        {
            Run(AnimateProgressBar());
            return;
        }

        _currentSliderValue = _newSliderValue;
        Completed = _newSliderValue >= total;
        nameText.Text = GetCategoryName(CategoryType);
        icon.Sprite = TextKeyAndIconOf(CategoryType).Icon;
        root.Locked = IsLocked;
        bgGlow.Alpha = 0;
        doneCanvasGroup.Set(Completed);
        SetUnlockedFraction(IsLocked ? 0 : 1);
        SetState(isActive);
    }

    public void SetState(bool active)
    {
        isActive = active;
        var ink = active ? Colours.DarkBlue : Colour.White;
        bg.Fill =
            active ? Colours.Career
            : IsLocked ? Colours.TranslucentDark
            : Completed ? completedFill
            : inactiveFill;
        nameText.Colour = ink;
        progressText.Colour = ink;
        icon.Colour = ink;
        progressSlider.BackgroundColour = ink.ScaleAlpha(.2f);
        ShowProgress();
    }

    public Coroutine UnlockAchievementCategory(float delay)
    {
        IsLocked = false;
        return Run(UnlockAnimation(delay));
    }

    static string GetCategoryName(AchievementCategoryType type) => Loc.Get(TextKeyAndIconOf(type).Key);

    static (string Key, string Icon) TextKeyAndIconOf(AchievementCategoryType type) =>
        type switch
        {
            AchievementCategoryType.General => ("label_general", "medal"),
            AchievementCategoryType.Basics => ("gamemode_basics", "boot"),
            AchievementCategoryType.DailyChallenges => ("gamemode_challenges", "clock"),
            AchievementCategoryType.Copa => ("gamemode_copa", "trophy"),
            AchievementCategoryType.Champions => ("gamemode_loc", "star"),
            AchievementCategoryType.Euro => ("gamemode_euro", "stadium"),
            AchievementCategoryType.QuickMatch => ("menu_quickmatch", "ball"),
            AchievementCategoryType.Tournament => ("menu_tournament", "tournament"),
            AchievementCategoryType.Season => ("menu_season", "season"),
            _ => ("menu_userprofile", "edit"),
        };

    void ShowProgress()
    {
        progressText.Text = $"{(int)_currentSliderValue}/{total}";
        progressSlider.Value = total == 0 ? 1 : _currentSliderValue / total;
        var going = isActive ? Colours.DarkBlue : Colours.InProgress;
        progressSlider.Colour = going.Lerp(
            isActive ? Colours.DoneDark : Colours.Claim,
            Maths.Clamp01(_currentSliderValue - total + 1)
        );
    }

    /// <param name="open">Fraction (0 to 1) of the animation from locked to unlocked.</param>
    void SetUnlockedFraction(float open)
    {
        namePlaceWhenUnlocked ??= nameText.Place;
        var place = namePlaceWhenUnlocked.Value;
        nameText.Place = place with { Position = place.Position + new Vector2(0, LockedNameOffset * (1 - open)) };
        nameText.Alpha = Maths.Lerp(Colours.LockedOpacity, 1, open);
        lockImg.Alpha = 1 - open;
        lockImg.Scale = new(Maths.Lerp(1, 1.5f, Tween.EaseInOut(open)));
        icon.Alpha = open;
        progressGroup.Alpha = open;
    }

    IEnumerator<Wait> AnimateProgressBar()
    {
        while (_currentSliderValue != _newSliderValue)
        {
            _currentSliderValue = Math.Min(_newSliderValue, _currentSliderValue + ProgressBarSpeed * Time.Delta);
            ShowProgress();
            yield return Wait.NextFrame;
        }
        if (_newSliderValue >= total)
        {
            Run(CompleteAnimation());
        }
    }

    IEnumerator<Wait> CompleteAnimation()
    {
        Completed = true;
        // The completed tab is about to move down the list, so it has to be drawn above the other tabs.
        root.Parent?.Add(root);
        yield return doneCanvasGroup.PlayAppearance(this, growSpeed: 3, settleSpeed: 9);
        _parent?.CategoryCompletedAnimation();
    }

    IEnumerator<Wait> UnlockAnimation(float delay)
    {
        yield return Wait.Seconds(delay);
        yield return this.Interpolate(
            4,
            t =>
            {
                SetUnlockedFraction(t);
                bgGlow.Alpha = Tween.EaseInOut(t);
            }
        );
        SetState(isActive);
        yield return this.Interpolate(2, t => bgGlow.Alpha = Maths.Clamp01(1 - 2 * Tween.EaseInOut(t)));
        root.Locked = false;
    }
}
