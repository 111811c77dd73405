using Strikora.CareerScreens;

namespace Strikora.Menu;

// Achievements and daily quests as far as the menu itself counts them.
partial class MainMenu
{
    public const string ConsecutiveDaysKey = "dailyChallengeConsecutivePlaysResetCheck";

    readonly AchievementProgress _achievementProgress = new();
    readonly DailyQuestsProgress _dailyQuestsProgress = new();
    public required Template achievementsPopup;

    public DailyQuestsProgress GetDailyQuestsProgress() => _dailyQuestsProgress;

    void AchievementProgressSetup()
    {
        var progress = _achievementProgress;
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
        ((AchievementUI)achievementsWindow).SetupProgress(progress);
        var popup = AchievementPopup.Require(achievementsPopup);
        popup.SetupProgress(progress);
        popup.SetHeaderPosition(header: false); // the menu's header leaves it room
        popup.IsAside = false;
    }

    void DailyQuestsProgressSetup()
    {
        if (!_dailyQuestsProgress.LoadProgress(false))
        {
            _dailyQuestsProgress.Create();
        }
        _dailyQuestsProgress.RenewIfExpired();
        ((DailyQuestsUI)dailyQuestsWindow).SetupProgress(_dailyQuestsProgress);
    }

    /// <summary>
    /// What is played after midnight has to count for the new quests, whether or not their screen was opened. While that
    /// screen shows, it renews them itself.
    /// </summary>
    void RenewDailyQuests()
    {
        if (!dailyQuestsWindow.IsHidden || !_dailyQuestsProgress.RenewIfExpired())
        {
            return;
        }
        if (!mainButtonsWindow.IsHidden)
        {
            mainButtonsWindow.UpdateMenuButtons();
        }
        UpdateQuestsMark();
    }

    /// <summary>What was counted before the quests were unlocked is forgotten.</summary>
    public void DailyQuestsProgressReset()
    {
        _dailyQuestsProgress.Create();
        _dailyQuestsProgress.SaveProgress();
        ((DailyQuestsUI)dailyQuestsWindow).SetupProgress(_dailyQuestsProgress);
    }

    /// <summary>Counts something done in the menu towards a quest, if that is one of today's.</summary>
    public void UpdateDailyQuest(int questId, int var1, int var2)
    {
        _dailyQuestsProgress.UpdateQuest(questId, var1, var2, save: true);
        UpdateQuestsMark();
    }

    public void UpdateQuestsMark()
    {
        _dailyQuestsProgress.GetQuestStates(out _, out int waiting);
        SetQuestsMark(waiting > 0, updateHome: true);
    }

    /// <summary>Resets an achievement to the start of its current stage, when a streak breaks.</summary>
    public void AchievementStageReset(int achievId) => _achievementProgress.ResetStageProgress(achievId);

    public bool AchievementsInCategoryComplete(AchievementCategoryType categoryType) =>
        _achievementProgress.InCategory(categoryType).TrueForAll(one => one.ProgressItem is { Completed: true });

    /// <summary>Counts one step of an achievement and announces a stage that it completes.</summary>
    public void AchievementUpdate(int achievId, bool save)
    {
        if (_achievementProgress.UpdateAchiev(achievId, save))
        {
            SetAchievementsMark(true);
        }
    }

    /// <summary>Brings an older save file up to date. The second version paid other rewards: all of them can be claimed anew.</summary>
    void UpdateAchievements()
    {
        var progress = _achievementProgress;
        if (!progress.WasUpdated)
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
        if (_achievementProgress.CountVisit(_leveling.CurrentXp))
        {
            SetAchievementsMark(true);
        }
    }

    public void SetAchievementsMark(bool updateHome)
    {
        int count = (Database.Achievements?.AllAchievements(true) ?? []).Count(a =>
            _achievementProgress.GetProgressById(a.Id, out var item)
            && a.IsClaimable(item.ClaimedProgress, item.CurrentProgress)
        );
        mainButtonsWindow.SetAchievementsMark(count);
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
