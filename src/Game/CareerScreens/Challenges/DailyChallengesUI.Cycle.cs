using Strikora.Menu;

namespace Strikora.CareerScreens;

// The countdown, and the end of a cycle by time or for coins.
partial class DailyChallengesUI
{
    /// <summary>Whoever comes back within so many seconds of a cycle's end gets double rewards in the next.</summary>
    const int DoubleRewardsTimeLimit = 86400;

    int shownSeconds = -1;
    bool _cycleIsEnding;
    bool _waitingForResultScreen;

    bool LeadsAfterAllRounds =>
        Progress.Save?.Ladder?.GetItem(0) is { IsPc: true, RoundNum: DailyChallengeProgress.MaxRound };
    bool MovesUp =>
        LeadsAfterAllRounds && Progress.Save!.Ladder is { } table && table.CurrentDivision < table.MaxDivision;

    /// <summary>No animation, popup or other ending is under way.</summary>
    bool CanEndCycle => !_cycleIsEnding && !IsBlocked && !Menu.BlockButtons && !Menu.chooseKitWindow.IsUp;

    public void FinishCycle()
    {
        if (!CanEndCycle || !Progress.CycleIsComplete)
        {
            return;
        }
        using var together = SafeFile.Together();
        if (Menu.UseCoins(Core.DCCycleCost, checkOnly: false))
        {
            EndCycle(doubleRewardsNext: true);
        }
    }

    public override void EndCycleEnd(bool doubleRewards)
    {
        _cycleIsEnding = false;
        ClearSelectedLevel();
        SetupNodes();
        Menu.SetCareerMark(active: false, updateModesUI: true);
    }

    void UpdateTimerText()
    {
        if (_cycleIsEnding)
        {
            return;
        }
        var left = MainMenu.CycleTimeLeft(Progress);
        int seconds = Math.Max(0, (int)left.TotalSeconds);
        if (seconds != shownSeconds)
        {
            shownSeconds = seconds;
            timerText.Text = Loc.Filled("challenge_cycle_timeout", Countdown.Text(left));
        }
        if (left > TimeSpan.Zero || !CanEndCycle)
        {
            return;
        }
        bool inTime = (long)-left.TotalSeconds <= DoubleRewardsTimeLimit;
        using var together = SafeFile.Together();
        Menu.CheckDailyChallengeCycleTime();
        if (inTime)
        {
            Preferences.SetInt(MainMenu.ConsecutiveDaysKey, 1);
        }
        EndCycle(inTime);
    }

    /// <summary>The next cycle is stored before the news is told, so that closing the game meanwhile loses nothing.</summary>
    void EndCycle(bool doubleRewardsNext)
    {
        _cycleIsEnding = true;
        returnAnimation?.Stop();
        var table = Progress.Save!.Ladder!;
        int from = table.CurrentDivision;
        var trophy = LeadsAfterAllRounds ? ClaimTrophy() : null;
        var topMode = Database.DailyChallenges.SpecialModeByDivision(table.MaxDivision);
        Progress.EndCycle(
            doubleRewardsNext,
            aiHeadStartCycles,
            topModeUnlocked: topMode == null || Basics.IsSpecialModeOpen(topMode.ModeType)
        );
        if (doubleRewardsNext)
        {
            Menu.AchievementUpdate(Core.AchievementDailyChallengeDoubleBonusId, save: true);
        }
        if (table.CurrentDivision > from)
        {
            Menu.AchievementUpdate(Core.AchievementDailyChallengeSilverId + from, save: true);
        }
        Run(TellOfEnd(trophy, from, table.CurrentDivision, doubleRewardsNext));
    }

    IEnumerator<Wait> TellOfEnd(TrophyDefinition? trophy, int from, int to, bool doubleRewards)
    {
        if (trophy != null)
        {
            _waitingForResultScreen = true;
            ShowTrophy(trophy);
            yield return Wait.While(() => _waitingForResultScreen);
        }
        bool promoted = to > from;
        Menu.DivisionUp(promoted, promoted ? from : 0, promoted ? to : 0, doubleRewards);
    }
}
