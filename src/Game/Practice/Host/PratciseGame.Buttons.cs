using Engine.Interface;

namespace Strikora.Practice;

// Pause, retry, and the ways to leave a level.
partial class PratciseGame
{
    /// <summary>Whether the controls were already hidden before the pause.</summary>
    bool controlsWereHidden;

    /// <summary>Whether a button of the result has been accepted, so that the other buttons no longer count.</summary>
    public bool IsResultClicked { get; set; }

    bool HasRunEnded => Phase >= LevelPhase.Over;

    public override void PauseClicked()
    {
        if (resultUi.IsHidden)
        {
            AudioManager.PlayClick();
            base.PauseClicked();
        }
    }

    public override void ShowPauseUi()
    {
        if (!IsPaused || !resultUi.IsHidden)
        {
            return;
        }
        controlsWereHidden = GameControls.IsHidden;
        Stage.Main.AnimateAutomaticScreenChange();
        ShowPlayUi(false);
        HintBubble.DefaultState();
        GameControls.CanPressButtons(true);
        GameControls.BlockInput = true;
        resultUi.ShowPause(CareerDef, CountersForResult);
    }

    public override void ResumeClicked()
    {
        if (resultUi.PauseMode)
        {
            HideResult();
            ShowPlayUi(true);
            if (controlsWereHidden)
            {
                GameControls.Hide();
            }
            AudioManager.PlayClick();
        }
        base.ResumeClicked();
        if (pendingLevelHint != null)
        {
            ShowHint(pendingLevelHint);
        }
    }

    public override void DeviceBackClicked()
    {
        if (resultUi.notEnoughMoneyWindow is { IsHidden: false } popup)
        {
            popup.ButtonClicked(toShop: false);
        }
        else
        {
            base.DeviceBackClicked();
        }
    }

    public void ResultClicked(bool quit)
    {
        if (IsResultClicked)
        {
            return;
        }
        AudioManager.PlayClick();
        IsResultClicked = quit ? resultUi.HideAndLeave() : resultUi.RetryClicked();
    }

    public void RestartClicked()
    {
        HideResult();
        foreach (var cannon in konfetti)
        {
            cannon.Stop();
            cannon.Clear();
        }
        ShowPlayUi(true);
        Restart(first: true);
    }

    public override void AskToQuit(ConfirmWindowContext context)
    {
        SaveCertainWin(isLeaving: true);
        base.AskToQuit(context);
        if (confirmWindow.IsUp)
        {
            resultUi.animator.Set("ask");
        }
    }

    public override void DialogCancel(ConfirmWindowContext context) => resultUi.animator.Set("answer");

    public override void QuitClicked(bool finished)
    {
        HideResult();
        base.QuitClicked(HasRunEnded);
    }

    /// <summary>Starts the career's next level without taking energy, or returns to the menu if there is none.</summary>
    public void ContinueClicked()
    {
        var next = FindMapNode(GameType.Pratcise, (CareerDef as CareerDefinition)?.NextNodeId ?? 0);
        var practice = next == null ? null : Database.Pratcises.GetPratciseById(next.PratciseId);
        var match = practice is { MatchId: > 0 } ? Database.Pratcises.GetPratciseMatchById(practice.MatchId) : null;
        if (_isLoading || (match == null && practice is not { MatchId: <= 0, Data: not "" }))
        {
            QuitClicked(finished: true);
            return;
        }
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetPratciseGame(next!.Id);
        if (match != null)
        {
            int home = LevelWardrobe.GetChosenTeamId(GameType.Pratcise);
            info.SetHomeTeamId(home, isPc: true, KitType.Home, 0);
            info.SetAwayTeamId(
                match.AwayTeam == home ? match.AwayTeamAlt : match.AwayTeam,
                isPc: false,
                KitType.Away,
                0
            );
        }
        HideResult();
        Run(LoadScene(HasRunEnded, match != null ? Core.SceneMain : Core.ScenePratcise));
    }

    /// <summary>Saves a win that is already certain when the player closes the game's window.</summary>
    protected override void OnQuit() => SaveCertainWin(isLeaving: true);

    /// <summary>Fades out the result or pause window.</summary>
    void HideResult()
    {
        resultUi.mainCanvas.HideWithAnimation();
        resultUi.Hide();
    }

    protected override void OnFocus(bool focused)
    {
        if (!IsReady || _isLoading)
        {
            return;
        }
        if (!focused)
        {
            IsPaused = true;
        }
        else if (!resultUi.PauseMode)
        {
            IsPaused = false;
        }
    }

    protected override void OnPause(bool paused) => OnFocus(!paused);

    /// <summary>Shows or hides everything needed for play: counters, controls, banners and description.</summary>
    void ShowPlayUi(bool on)
    {
        hud.horneUi.Shown = on;
        if (AchievementPopup.Instance is { } popup)
        {
            popup.SetHeaderPosition(on);
            popup.IsInCorner = !on;
        }
        if (on)
        {
            GameControls.Show();
        }
        else
        {
            GameControls.Hide();
        }
        ActiveBlocks(on);
    }

    /// <summary>Shows or hides banners, prompt and description, which keep their state while hidden.</summary>
    void ActiveBlocks(bool on)
    {
        successBlock.Object.SetActive(on);
        failBlock.Object.SetActive(on);
        tapToContinue.Object.SetActive(on);
        Bubble.Object.SetActive(on);
    }
}
