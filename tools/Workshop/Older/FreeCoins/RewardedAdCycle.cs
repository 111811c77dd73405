/*
 * Runs the ladder from two saved values: the next step and the time at which the ladder starts
 * over. Init has to come first, as it creates the steps and loads both values; Show and Hide then
 * switch the updates on and off. BoostClicked starts the Claim coroutine, which pays and saves at
 * once and only then moves the selector to the next step. While the ladder is shown, OnUpdate
 * starts it over when the time has run out, and redraws the button, mask and timer.
 */
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Workshop;

/// <summary>
/// Ladder of five coin rewards, which the player claims one after another. The ladder starts again one hour after the
/// last claim.
/// </summary>
sealed class RewardedAdCycle : Component
{
    public const string TimerKey = "rewardedAdCycleTimer";
    public const string StageKey = "rewardedAdCycleStage";

    const float StageSpacing = 147;

    /// <summary>Seconds for which the arrow at the current step waits while the coins are counted.</summary>
    const float SelectorDelaySeconds = 1;
    const float SelectorMovesPerSecond = 4;
    const float LoadingDegreesPerSecond = 200;

    /// <summary>
    /// The length also sets the number of steps, the upper limit of currentStage and which step
    /// lies in the middle.
    /// </summary>
    static readonly int[] stageRewards = [100, 200, 300, 400, 500];
    static readonly TimeSpan tsTimer = TimeSpan.FromHours(1);

    public required Label timerText;
    public required Element timerIcon;

    /// <summary>Covers the ladder when all rewards are claimed.</summary>
    public required Element mask;
    public required Label maskTimerText;
    public required Element selector;

    /// <summary>Creates a step of the ladder at the given distance below the ladder's centre.</summary>
    public required Func<float, RewardedAdCycleStage> newStage;
    public required Element buttonObj;
    public required Element loadingIcon;
    public required Bublinka bublinka;

    /// <summary>
    /// Null, as IAdFactory has no provider, so the ladder never counts as loading and the button
    /// doesn't wait for an advert.
    /// </summary>
    readonly IAdProvider? adInstance = IAdFactory.Instance;
    RewardedAdCycleStage[] stages = [];
    MainMenu mainMenu = null!;
    DateTime cycleTimer;
    /// <summary>
    /// Index of the next reward and so also the number of claimed ones, from 0 to 5, where 5 means
    /// that none is left.
    /// </summary>
    int currentStage;
    bool isHidden = true;
    Coroutine? claim;

    bool IsFullyClaimed => currentStage >= stageRewards.Length;
    TimeSpan RemainingCooldown => cycleTimer - Clock.UtcNow;
    /// <summary>
    /// At step 0 nothing has been claimed, so the stored time has no meaning there.
    /// </summary>
    bool IsCooldownOver => currentStage > 0 && RemainingCooldown <= TimeSpan.Zero;

    public void Init(MainMenu menu)
    {
        mainMenu = menu;
        if (stages.Length == 0)
        {
            stages = [.. stageRewards.Select(CreateStage)];
        }
        LoadRAC();
        // The time may have run out since the last save, in which case the ladder starts over
        // before it is first shown.
        if (currentStage == 0 || IsCooldownOver)
        {
            currentStage = 0;
            SaveRAC();
        }
    }

    public void Show()
    {
        isHidden = false;
        SetCycle();
    }

    public void Hide()
    {
        isHidden = true;
        bublinka.HideBublinka(disable: true);
        CancelClaim();
    }

    public void BoostClicked()
    {
        // The pattern matches only a coroutine that is still running, so a first click passes with
        // claim null, and a click during the movement does nothing.
        if (claim is not { IsDone: false } && !IsFullyClaimed)
        {
            claim = Run(Claim());
        }
    }

    protected override void OnUpdate()
    {
        // A time that runs out while the ladder is hidden is dealt with in the first update after
        // Show.
        if (isHidden)
        {
            return;
        }
        bublinka.UpdateBublinka();
        if (IsCooldownOver)
        {
            ResetCycle();
        }
        UpdateVisuals();
    }

    /// <summary>
    /// Whole-number division gives 5 / 2 = 2, so steps 0 to 4 lie at 294, 147, 0, -147 and -294.
    /// Positive values are below the centre, so the ladder is climbed from the bottom.
    /// </summary>
    static float GetStageY(int stage) => StageSpacing * (stageRewards.Length / 2 - stage);

    RewardedAdCycleStage CreateStage(int reward, int index)
    {
        var stage = newStage(GetStageY(index));
        stage.SetText(reward);
        return stage;
    }

    IEnumerator<Wait> Claim()
    {
        mainMenu.BlockButtons = true;
        // Taken before the claim raises currentStage, since the selector sets out from the step
        // just claimed.
        float from = GetStageY(currentStage);
        // Pays and saves before the first wait, so that closing the screen during the movement
        // doesn't lose the reward.
        CycleNextReward();
        // After the last reward there is no step to move to: the selector is hidden at once and
        // the wait is skipped.
        SetStage(isReached: IsFullyClaimed);
        if (!IsFullyClaimed)
        {
            yield return Wait.Seconds(SelectorDelaySeconds);
            float to = GetStageY(currentStage);
            yield return this.Interpolate(
                SelectorMovesPerSecond,
                share => PlaceSelector(Maths.Lerp(from, to, Tween.EaseOut(share)))
            );
            SetStage(isReached: true);
        }
        mainMenu.BlockButtons = false;
    }

    /// <summary>
    /// A coroutine stopped midway doesn't reach its last line, so the menu's buttons have to be
    /// freed here.
    /// </summary>
    void CancelClaim()
    {
        if (claim is { IsDone: false })
        {
            StopCoroutines();
            claim = null;
            mainMenu.BlockButtons = false;
        }
    }

    void CycleNextReward()
    {
        // Lasts until the method ends, so that coins, quest and the new step are saved together.
        // Coins saved without the new step could be claimed again.
        using var together = SafeFile.BeginTransaction();
        mainMenu.Wallet.GiveCoins(stageRewards[currentStage], animate: true);
        currentStage++;
        mainMenu.AchievementTracker.UpdateDailyQuest(Core.QuestFreeCoinLadder, 0, 0);
        // Set anew by each claim, so an unfinished ladder also starts over one hour after its
        // latest claim.
        cycleTimer = Clock.UtcNow + tsTimer;
        SaveRAC();
    }

    void ResetCycle()
    {
        currentStage = 0;
        SetCycle();
        SaveRAC();
    }

    void SetCycle()
    {
        // A claim still under way would go on moving the selector, so it is stopped before the
        // ladder is drawn.
        CancelClaim();
        SetStage(isReached: true);
        UpdateVisuals();
        bublinka.HideBublinka(disable: true);
    }

    /// <param name="isReached">
    /// Whether the selector is already at the current step, and doesn't have to move there first.
    /// </param>
    void SetStage(bool isReached)
    {
        selector.Shown = !IsFullyClaimed;
        foreach (var (index, stage) in stages.Index())
        {
            // Until the selector arrives, the current step isn't active yet, while the one just
            // claimed already shows as done.
            stage.SetState(index, active: isReached && index == currentStage, done: index < currentStage);
        }
        if (isReached)
        {
            PlaceSelector(GetStageY(currentStage));
        }
    }

    void PlaceSelector(float y) => selector.Position = new(0, y);

    void UpdateVisuals()
    {
        bool isLoading = !IsFullyClaimed && adInstance is { IsRewardedLoaded: false };
        UpdateButton(isLoading);
        mask.Shown = IsFullyClaimed;
        timerText.Shown = !IsFullyClaimed;
        timerIcon.Shown = currentStage > 0 && !IsFullyClaimed;
        // No time runs at step 0, so the label invites the player instead of counting down.
        if (currentStage == 0)
        {
            timerText.Text = Loc.Get(isLoading ? "label_loading" : "watch_ad");
            return;
        }
        var left = RemainingCooldown;
        maskTimerText.Text = Utils.WhiteBold(Utils.FormatTime(left.Hours, left.Minutes, left.Seconds));
        timerText.Text = $"{Loc.Get("reset_in")} {maskTimerText.Text}";
    }

    void UpdateButton(bool isLoading)
    {
        buttonObj.Shown = !IsFullyClaimed && !isLoading;
        loadingIcon.Shown = isLoading;
        loadingIcon.Rotation += LoadingDegreesPerSecond * Time.Delta;
    }

    void LoadRAC()
    {
        // A missing or unreadable time becomes the present one, so a saved step above 0 counts as
        // run out and Init starts the ladder over.
        if (!GameData.GetString(TimerKey, out string time) || !FileTime.TryParse(time, out cycleTimer))
        {
            cycleTimer = Clock.UtcNow;
        }
        // Clamped, so that a saved value outside 0 to 5 can't lead to an index outside the
        // rewards.
        currentStage = GameData.GetInt(StageKey, out int stage) ? Math.Clamp(stage, 0, stageRewards.Length) : 0;
    }

    void SaveRAC()
    {
        GameData.SetString(TimerKey, FileTime.ToText(cycleTimer));
        GameData.SetInt(StageKey, currentStage);
        GameData.ApplyChanges();
    }
}
