namespace Strikora.Match;

// The end of a half, and two seconds later the shoot-out, the result window, or the second half.
partial class Game
{
    const float WhistleToResult = 2;

    readonly FinalWhistle _whistle = new();
    float _matchFinishingTimer;

    public bool GameShouldFinish => uiGameTime.ShouldFinish && gameCanFinish;

    /// <summary>Whoever has just pressed to play sees the kick-off, however late it is.</summary>
    public bool gameCanFinish => IsPlaying && !_lockedByKickoff && !_ball.IsOut && _whistle.MayBlow(_ball, _stadium);

    public bool IsWaitingForFinalTap => _waitingForTapFinal;

    public void UpdateCanGameFinish()
    {
        uiGameTime.PausePlaying();
        _gameIsRunning = false;
        SetPlaying(false);
        _isWaitingForTap = false;
        CameraFollow.Freeze();
        _audio.PlaySoundOfType(SoundType.WhistleShortLong, 0);
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
            team.DoSatne();
        }
        _ball.HideTargetMarker();
        EndControl();
        EnterFinishing();
    }

    void UpdateMatchFinishing()
    {
        _matchFinishingTimer += Time.Delta;
        // The frame in which a pause begins still has its time, and the result must not take the pause window's place.
        if (_matchFinishingTimer < WhistleToResult || IsPaused)
        {
            return;
        }
        _isMatchFinishing = false;
        _whistle.Reset();
        foreach (var team in BothTeams)
        {
            team.Brankar?.StopAll(force: true);
        }
        int camera = Core.CameraModeFulltime;
        ToggleGameUi(false);
        goalScorerUi.Hide();

        bool fullTime = uiGameTime.IsFullTime;
        bool shootout =
            fullTime
            && !_isPenaltyShootout
            && ShootoutRules.IsNeeded(_currentCareer, uiGameScore.HomeScore, uiGameScore.AwayScore);
        if (fullTime)
        {
            uiGameResultWindow.SetFullTime(shootout);
        }
        else
        {
            uiGameResultWindow.SetHalfTime();
        }
        uiGameResultWindow.ResetValues();
        ShowScore();
        if (!fullTime)
        {
            uiGameTime.SetHalfTime();
        }
        else
        {
            PenaltyArrow.Hide();
            if (!shootout)
            {
                camera = WriteResult();
            }
        }
        uiGameResultWindow.SetValues(pause: false);
        if (!_waitingForTapFinal)
        {
            uiGameResultWindow.Show();
        }
        _isPenaltyShootout = false;
        CameraFollow.BlurEffect(false);
        CameraFollow.SwitchCameraMode(camera);
    }

    void ShowScore()
    {
        var before = _isPenaltyShootout ? originalMatchResult?.FirstGame : null;
        uiGameResultWindow.SetScore(
            uiGameScore.HomeScore,
            uiGameScore.AwayScore,
            before?.HomeGoals ?? 0,
            before?.AwayGoals ?? 0,
            _isPenaltyShootout,
            _isPratciseShootout
        );
    }

    /// <summary>Ends the trophy celebration and shows the result.</summary>
    void ShowFinalResult()
    {
        uiGameResultWindow.Show();
        StopConfetti();
        _waitingForTapFinal = false;
        tapToContinueUi.Shown = false;
    }
}
