using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The card of an achievement: its present stage, its reward and the button that claims it.</summary>
public sealed class Achievement : Component
{
    const float CompletedCardAlpha = .62f;
    const float PulseScale = 1.1f;
    const float StageTextFadeOutScale = 1.2f;
    const int PulseCount = 2;
    const float PulseAnimationSpeed = 5;

    public required PressArea root;

    /// <summary>Everything on the card except the tick. It fades once every reward is claimed.</summary>
    public required Element content;

    /// <summary>Green background that shows while a reward can be claimed.</summary>
    public required Element bg2;
    public required Element bgGlow;
    public required Image icon;
    public required Label description;
    public required Label currentStageText;
    public required Element rewardObj;
    public required Label rewardText;
    public required ProgressBar progressSlider;
    public required Button button;
    public required DoneBadge doneCanvasGroup;

    AchievementUI? _parent;
    AchievementProgress? _progress;
    AchievementWrapper? achievement;
    bool _animationRunning;

    public AchievementDefinition? Definition => achievement?.Def;
    public AchievementProgressItem? ProgressItem => achievement?.ProgressItem;
    public bool IsClaimable => achievement is { IsClaimable: true };
    public bool IsDone => achievement is { IsDone: true };

    AchievementStage ShownStage => AchievementStage.FirstUnclaimed(Definition!, ProgressItem!);

    public void Init(
        AchievementUI parent,
        AchievementProgress progress,
        AchievementDefinition definition,
        AchievementProgressItem item
    )
    {
        _parent = parent;
        _progress = progress;
        achievement = new(definition, item);
        icon.Sprite = definition.Icon;
        currentStageText.Shown = definition.TotalStages > 1;
        icon.Position = icon.Position with { Y = currentStageText.Shown ? -16 : 0 };
        UpdateAchievement();
    }

    public bool IsClaimingAndCompleted() => _animationRunning && IsDone;

    public void StopAnimation()
    {
        _animationRunning = false;
        StopCoroutines();
        button.Scale = Vector2.One;
        button.SingleShineProgress = 0;
    }

    public void ClaimAchievement()
    {
        if (_parent is not { BlockInput: false } || _animationRunning || !IsClaimable)
        {
            return;
        }
        using (SafeFile.BeginTransaction())
        {
            _parent.GiveCoins(Definition!.GetRewardValue(ShownStage.Index), button);
            achievement!.SetAsSeen();
            achievement.Claim();
            _progress!.SaveProgress();
        }
        _parent.OnRewardClaimed();
        AudioManager.Instance?.PlayRandomSoundOfType(SoundType.AchievementClaim, oneShot: true);
        StopAnimation();
        Run(ClaimAnimation());
    }

    /// <summary>Pulses the button twice if a reward can be claimed.</summary>
    public void ScaleButton()
    {
        if (IsClaimable && root.Shown && !_animationRunning)
        {
            this.Interpolate(
                PulseAnimationSpeed / (2 * PulseCount),
                t => button.Scale = new(Maths.Lerp(1, PulseScale, Tween.EaseOut(Maths.PingPong(2 * PulseCount * t, 1))))
            );
        }
    }

    void UpdateAchievement()
    {
        StopAnimation();
        UpdateTexts();
        progressSlider.Value = ShownStage.CompletedFraction;
        progressSlider.Colour =
            IsClaimable ? Colour.White
            : IsDone ? Colours.DoneDark
            : Colours.InProgress;
        bg2.Alpha = IsClaimable ? 1 : 0;
        bgGlow.Alpha = 0;
        FadeTexts(1);
        FadeRewardAndButton(IsDone ? 0 : 1);
        doneCanvasGroup.Set(IsDone);
    }

    void UpdateTexts()
    {
        var stage = ShownStage;
        description.Text = stage.Description;
        currentStageText.Text = $"{Loc.Get("label_level")} {stage.Index + 1}";
        rewardText.Text = Definition!.GetRewardValue(stage.Index).ToString(CultureInfo.InvariantCulture);
        button.Enabled = IsClaimable;
        button.Text = IsClaimable ? Loc.Get("mainmenu_reward_claim") : stage.ProgressText;
        button.Role = IsClaimable ? TextRole.Display : TextRole.Number;
    }

    void FadeTexts(float alpha)
    {
        description.Alpha = alpha;
        currentStageText.Alpha = alpha;
        currentStageText.Scale = new(Maths.Lerp(StageTextFadeOutScale, 1, alpha));
    }

    void FadeRewardAndButton(float alpha)
    {
        rewardObj.Alpha = alpha;
        button.Alpha = alpha;
        button.Shown = alpha > 0;
        content.Alpha = Maths.Lerp(CompletedCardAlpha, 1, alpha);
        // Keys and gamepad scroll the list by moving the focus, so a card without a button takes the focus itself.
        root.TakesFocus = !button.Shown;
    }

    IEnumerator<Wait> ClaimAnimation()
    {
        _animationRunning = true;
        yield return this.Interpolate(3, t => button.SingleShineProgress = t);
        yield return Wait.For(Run(IsDone ? AnimateDoneBadge() : AnimateNextStage()));
        UpdateAchievement();
        _parent?.UpdateCurrentCategory();
    }

    IEnumerator<Wait> AnimateNextStage()
    {
        yield return this.Interpolate(
            4,
            t =>
            {
                bgGlow.Alpha = t;
                FadeTexts(1 - t);
            }
        );
        UpdateTexts();
        bg2.Alpha = IsClaimable ? 1 : 0;
        yield return this.Interpolate(4, t => bgGlow.Alpha = 1 - t);
        yield return this.Interpolate(4, FadeTexts);
        float share = ShownStage.CompletedFraction;
        if (share < 1)
        {
            yield return this.Interpolate(
                1,
                t =>
                {
                    progressSlider.Value = Maths.Lerp(1, share, Tween.EaseInOut(t));
                    progressSlider.Colour = Colour.White.Lerp(Colours.InProgress, Tween.EaseInOut(t));
                }
            );
        }
    }

    IEnumerator<Wait> AnimateDoneBadge()
    {
        bool hadFocus = Stage.Main.Focus.Current == button;
        yield return this.Interpolate(
            4,
            t =>
            {
                bgGlow.Alpha = t;
                FadeRewardAndButton(1 - t);
            }
        );
        if (hadFocus)
        {
            Stage.Main.Focus.Set(root);
        }
        bg2.Alpha = 0;
        progressSlider.Colour = Colours.DoneDark;
        yield return this.Interpolate(4, t => bgGlow.Alpha = 1 - t);
        yield return doneCanvasGroup.PlayAppearance(this, growSpeed: 3, settleSpeed: 9);
    }
}
