using Engine.Drawing;

namespace Strikora.Menu;

// From the scene's first frame to the screen that the player was in.
partial class MainMenu
{
    protected override void OnWake()
    {
        base.OnWake();
        _instance = this;
        Core.ResetConstants();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Device.KeepsScreenOn = false;
        Input.MultiTouch = false;
        _gameInfo = GameInfo.Instance;
        _audio = AudioManager.Instance!;
        _leveling = Leveling.Instance!;
        ReadChosenTeams();
        ReadResults();
        Run(Begin());
    }

    protected override void OnDestroyed()
    {
        Input.MultiTouch = true;
        if (Graphics.Ready)
        {
            Photographs.Release();
            Pictures.ReleaseStadium();
        }
    }

    IEnumerator<Wait> Begin()
    {
        foreach (var mode in gameModes)
        {
            mode.Setup();
        }
        if (_careerProgress != null)
        {
            SetCareerMark(_careerProgress.HasNews, updateModesUI: true);
            OpenSpecialModeOfTopDivision();
        }
        InitModesUI();
        AchievementProgressSetup();
        DailyQuestsProgressSetup();
        if (_careerProgress != null)
        {
            mainButtonsWindow.Setup(_careerProgress);
        }

        _currentLoadingType = LoadingType.Main;

        // The padlocks open only when the loading screen can no longer cut in.
        mainButtonsWindow.BlockAnimation = true;
        ResetWindows(false);
        if (_careerProgress is { LastTrophyIsOpen: true })
        {
            yield return Wait.For(Run(CheckGameModeLoad(GameModeType.QuickMatch, false)));
        }
        yield return Wait.For(Run(Furnish()));
        RememberVersion();
        yield return Wait.For(Run(TellOfLostCoins()));
        yield return Wait.For(Run(TellOfUpdatedCups()));
        CountClaimedTrophy();
        SetTrophyMark(false);
        yield return Wait.For(Run(GoOn()));
        _currentLoadingType = LoadingType.None;
        HomeButtonMark();
        CheckDailyChallengeCycleTime();
        UpdateAchievements();
        CountVisit();
        SetAchievementsMark(false);
        Notifications.Instance.Setup(
            _careerProgress,
            _dailyChallengeProgress,
            _copaProgress,
            _locProgress,
            _euroProgress,
            _dailyQuestsProgress,
            Energy.Instance
        );
        yield return Wait.Frame;
        _startDone = true;
    }

    /// <summary>The player sees the menu when it is complete.</summary>
    IEnumerator<Wait> Furnish()
    {
        if (isFurnished() && !loadingAnim.IsShown)
        {
            yield break;
        }
        loadingAnim.Show();
        float waited = 0;
        do
        {
            yield return Wait.Frame;
            loadingAnim.UpdateLoading(Time.UnscaledDelta);
            waited += Time.UnscaledDelta;
        } while (!(isFurnished() && WorldPainter.ShowsAll) && waited < LoadingAnimBase.MostSecondsForPicture);
    }

    /// <summary>Opens the top division's special mode in a save that has its trophy.</summary>
    void OpenSpecialModeOfTopDivision()
    {
        const int Top = 4;
        if (
            Database.Trophies.GetTrophyByChallengeDivision(Top) is not { } trophy
            || !_careerProgress!.GetProgressById(trophy.CareerId, out var won)
            || !won.Completed
            || Database.DailyChallenges.SpecialModeByDivision(Top) is not { ModeType: not SpecialMode.None } special
            || !_careerProgress.GetProgressById(special.UniqueID, out var mode)
            || mode.Open
        )
        {
            return;
        }
        mode.Open = true;
        _careerProgress.SaveProgress();
    }

    static void RememberVersion()
    {
        if (!Utils.CoinsHash(Core.LastInstalledVersionKey, out string key))
        {
            return;
        }
        GameData.GetInt(key, out int last);
        if (last < Core.AppVersion)
        {
            GameData.SetInt(key, Core.AppVersion);
        }
    }

    protected override void OnFocus(bool focused)
    {
        if (_startDone && focused)
        {
            SetCareerMark(active: false, updateModesUI: true);
        }
    }
}
