using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.CareerScreens;

/// <summary>The card of an achievement: its present stage, its reward and the button that claims it.</summary>
public sealed class Achievement : Component
{
    const float DoneAlpha = .62f;
    const float PulseZoom = 1.1f;
    const float FadedStageZoom = 1.2f;
    const int Pulses = 2;
    const float ScaleSpeed = 5;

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
    public required Bar progressSlider;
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

    AchievementStage ShownStage => AchievementStage.Of(Definition!, ProgressItem!);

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
        StopRoutines();
        button.Zoom = Vector2.One;
        button.Sweep = 0;
    }

    public void ClaimAchievement()
    {
        if (_parent is not { BlockInput: false } || _animationRunning || !IsClaimable)
        {
            return;
        }
        using (SafeFile.Together())
        {
            _parent.GiveCoins(Definition!.GetRewardValue(ShownStage.Index), button);
            achievement!.SetAsSeen();
            achievement.Claim();
            _progress!.SaveProgress();
        }
        _parent.RewardClaimed();
        AudioManager.Instance?.PlayRandomSoundOfType(SoundType.AchievementClaim, oneShot: true);
        StopAnimation();
        Run(ClaimAnimation());
    }

    /// <summary>Pulses the button twice if a reward can be claimed.</summary>
    public void ScaleButton()
    {
        if (IsClaimable && root.Shown && !_animationRunning)
        {
            this.Phase(
                ScaleSpeed / (2 * Pulses),
                t => button.Zoom = new(Maths.Lerp(1, PulseZoom, Tween.Sine(Maths.PingPong(2 * Pulses * t, 1))))
            );
        }
    }

    void UpdateAchievement()
    {
        StopAnimation();
        WriteTexts();
        progressSlider.Value = ShownStage.Share;
        progressSlider.Colour =
            IsClaimable ? Colour.White
            : IsDone ? Colours.Full
            : Colours.Going;
        bg2.Alpha = IsClaimable ? 1 : 0;
        bgGlow.Alpha = 0;
        FadeTexts(1);
        FadeControls(IsDone ? 0 : 1);
        doneCanvasGroup.Set(IsDone);
    }

    void WriteTexts()
    {
        var stage = ShownStage;
        description.Text = stage.Description;
        currentStageText.Text = $"{Loc.Get("label_level")} {stage.Index + 1}";
        rewardText.Text = Definition!.GetRewardValue(stage.Index).ToString(CultureInfo.InvariantCulture);
        button.Enabled = IsClaimable;
        button.Text = IsClaimable ? Loc.Get("mainmenu_reward_claim") : stage.ProgressText;
        button.Role = IsClaimable ? Role.Display : Role.Number;
    }

    void FadeTexts(float alpha)
    {
        description.Alpha = alpha;
        currentStageText.Alpha = alpha;
        currentStageText.Zoom = new(Maths.Lerp(FadedStageZoom, 1, alpha));
    }

    void FadeControls(float alpha)
    {
        rewardObj.Alpha = alpha;
        button.Alpha = alpha;
        button.Shown = alpha > 0;
        content.Alpha = Maths.Lerp(DoneAlpha, 1, alpha);
        // Keys and gamepad scroll the list by moving the focus, so every card needs an element that takes it.
        root.TakesFocus = !button.Shown;
    }

    IEnumerator<Wait> ClaimAnimation()
    {
        _animationRunning = true;
        yield return this.Phase(3, t => button.Sweep = t);
        yield return Wait.For(Run(IsDone ? StampDone() : TurnToNextStage()));
        UpdateAchievement();
        _parent?.UpdateCurrentCategory();
    }

    IEnumerator<Wait> TurnToNextStage()
    {
        yield return this.Phase(
            4,
            t =>
            {
                bgGlow.Alpha = t;
                FadeTexts(1 - t);
            }
        );
        WriteTexts();
        bg2.Alpha = IsClaimable ? 1 : 0;
        yield return this.Phase(4, t => bgGlow.Alpha = 1 - t);
        yield return this.Phase(4, FadeTexts);
        float share = ShownStage.Share;
        if (share < 1)
        {
            yield return this.Phase(
                1,
                t =>
                {
                    progressSlider.Value = Maths.Lerp(1, share, Tween.Eased(t));
                    progressSlider.Colour = Colour.White.Towards(Colours.Going, Tween.Eased(t));
                }
            );
        }
    }

    IEnumerator<Wait> StampDone()
    {
        bool hadFocus = Stage.Main.Focus.On == button;
        yield return this.Phase(
            4,
            t =>
            {
                bgGlow.Alpha = t;
                FadeControls(1 - t);
            }
        );
        if (hadFocus)
        {
            Stage.Main.Focus.Set(root);
        }
        bg2.Alpha = 0;
        progressSlider.Colour = Colours.Full;
        yield return this.Phase(4, t => bgGlow.Alpha = 1 - t);
        yield return doneCanvasGroup.StampOn(this, growSpeed: 3, settleSpeed: 9);
    }
}
