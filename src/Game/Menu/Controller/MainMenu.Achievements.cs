using Strikora.CareerScreens;

namespace Strikora.Menu;

// Achievements and daily quests as far as the menu itself counts them.
partial class MainMenu
{
    public const string ConsecutiveDaysKey = "dailyChallengeConsecutivePlaysResetCheck";

    AchievementProgress? _achievementProgress;
    DailyQuestsProgress? _dailyQuestsProgress;
    public required Template achievementsPopup;

    public DailyQuestsProgress? GetDailyQuestsProgress() => _dailyQuestsProgress;

    void AchievementProgressSetup()
    {
        if (_achievementProgress != null)
        {
            return;
        }
        var progress = _achievementProgress = new();
        if (!GameData.GetInt(Core.AchievementsVersionKey, out int version) || version == 0)
        {
            if (progress.LoadOldProgress(false))
            {
                progress.SaveProgress();
            }
            GameData.SetInt(Core.AchievementsVersionKey, progress.CurrentVersion);
        }
        bool loaded = progress.LoadProgress(false);
        if (!loaded)
        {
            progress.Create();
            progress.SaveProgress();
        }
        if (
            _careerProgress is { LastTrophyIsClaimed: true }
            && (!loaded || Preferences.GetInt(AchievementUI.LockedKey) == 0)
        )
        {
            Preferences.SetInt(AchievementUI.LockedKey, AchievementUI.Unlocked);
        }
        (achievementsWindow as AchievementUI)?.SetupProgress(progress);
        AchievementPopup.Require(achievementsPopup).SetupProgress(progress);
    }

    void DailyQuestsProgressSetup()
    {
        if (_dailyQuestsProgress != null)
        {
            return;
        }
        _dailyQuestsProgress = new();
        if (!_dailyQuestsProgress.LoadProgress(false))
        {
            _dailyQuestsProgress.Create();
        }
        _dailyQuestsProgress.RenewIfExpired();
        (dailyQuestsWindow as DailyQuestsUI)?.SetupProgress(_dailyQuestsProgress);
    }

    /// <summary>
    /// What is played after midnight has to count for the new quests, whether or not their screen was opened. While that
    /// screen shows, it renews them itself.
    /// </summary>
    void RenewDailyQuests()
    {
        if (dailyQuestsWindow is { IsHidden: false } || _dailyQuestsProgress?.RenewIfExpired() != true)
        {
            return;
        }
        if (mainButtonsWindow is { IsHidden: false } home)
        {
            home.UpdateMenuButtons();
        }
        UpdateQuestsMark();
    }

    /// <summary>What was counted before the quests were unlocked is forgotten.</summary>
    public void DailyQuestsProgressReset()
    {
        _dailyQuestsProgress ??= new();
        _dailyQuestsProgress.Create();
        _dailyQuestsProgress.SaveProgress();
        (dailyQuestsWindow as DailyQuestsUI)?.SetupProgress(_dailyQuestsProgress);
    }

    /// <summary>Counts something done in the menu towards a quest, if that is one of today's.</summary>
    public void UpdateDailyQuest(int questId, int var1, int var2)
    {
        _dailyQuestsProgress?.UpdateQuest(questId, var1, var2, save: true);
        UpdateQuestsMark();
    }

    public void UpdateQuestsMark()
    {
        int waiting = 0;
        _dailyQuestsProgress?.GetQuestStates(out _, out waiting);
        SetQuestsMark(waiting > 0, updateHome: true);
    }

    public void AchievementCompleteStage(int achievId)
    {
        if (_achievementProgress?.CompleteStage(achievId) == true)
        {
            SetAchievementsMark(true);
        }
    }

    /// <summary>Resets an achievement to the start of its current stage, when a streak breaks.</summary>
    public void AchievementStageReset(int achievId) => _achievementProgress?.ResetStageProgress(achievId);

    public bool AchievementsInCategoryComplete(AchievementCategoryType categoryType) =>
        _achievementProgress?.InCategory(categoryType).TrueForAll(one => one.ProgressItem is { Completed: true })
        ?? false;

    /// <summary>Counts one step of an achievement and announces a stage that it completes.</summary>
    public void AchievementUpdate(int achievId, bool save)
    {
        if (_achievementProgress?.UpdateAchiev(achievId, save) == true)
        {
            SetAchievementsMark(true);
        }
    }

    /// <summary>Brings an older save file up to date. The second version paid other rewards: all of them can be claimed anew.</summary>
    void UpdateAchievements()
    {
        if (_achievementProgress is not { WasUpdated: true } progress)
        {
            return;
        }
        if (progress.Version == 0)
        {
            if (_careerProgress != null)
            {
                CheckBasicsAchievements(_careerProgress);
            }
            CheckAchievements(progress);
        }
        if (progress.Version == 2)
        {
            progress.UnclaimAllProgress();
        }
        progress.UpdateVersion();
        progress.SaveProgress();
    }

    void CountVisit()
    {
        if (_achievementProgress?.CountVisit(_leveling.Alive()?.ClaimedLevel ?? 0) == true)
        {
            SetAchievementsMark(true);
        }
    }

    public void SetAchievementsMark(bool updateHome)
    {
        int count =
            achievementsWindow == null || _achievementProgress is not { } progress
                ? 0
                : (Database.Achievements?.AllAchievements(true) ?? []).Count(a =>
                    progress.GetProgressById(a.Id, out var item)
                    && a.IsClaimable(item.ClaimedProgress, item.CurrentProgress)
                );
        mainButtonsWindow?.SetAchievementsMark(count);
        _achievementsMarkActive = count > 0;
        if (updateHome)
        {
            HomeButtonMark();
        }
    }

    /// <summary>Resets the streak of daily challenges when the last cycle ended more than a day ago.</summary>
    public void CheckDailyChallengeCycleTime()
    {
        if (
            _dailyChallengeProgress is not { Save: not null } challenges
            || CycleTimeLeft(challenges) >= -TimeSpan.FromDays(1)
            || Preferences.GetInt(ConsecutiveDaysKey) != 1
        )
        {
            return;
        }
        AchievementStageReset(Core.AchievementGeneralDailyChallengeConsecutiveId);
        Preferences.SetInt(ConsecutiveDaysKey, 0);
    }
}
