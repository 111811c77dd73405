namespace Strikora.Match;

// The end of a half, and two seconds later the shoot-out, the result window, or the second half.
partial class Game
{
    const float WhistleToResult = 2;

    readonly FinalWhistle _whistle = new();
    float _matchFinishingTimer;

    public bool GameShouldFinish => uiGameTime.ShouldFinish && gameCanFinish;

    /// <summary>Whoever has just pressed to play sees the kick-off, however late it is.</summary>
    public bool gameCanFinish => IsPlaying && !LockedByKickoff && !_ball.IsOut && _whistle.MayBlow(_ball, _stadium);

    public bool IsWaitingForFinalTap => _phase.Is(PhaseFlags.WaitingForFinalTap);

    public void UpdateCanGameFinish()
    {
        if (!_phase.FinalWhistle())
        {
            return;
        }
        _matchFinishingTimer = 0;
        uiGameTime.PausePlaying();
        CameraFollow.Freeze();
        _audio.PlaySoundOfType(SoundType.WhistleShortLong, 0);
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
            team.DoSatne();
        }
        _ball.HideTargetMarker();
        EndControl();
    }

    void UpdateMatchFinishing()
    {
        _matchFinishingTimer += Time.Delta;
        // The frame in which a pause begins still has its time, and the result must not take the pause window's place.
        if (_matchFinishingTimer < WhistleToResult || IsPaused)
        {
            return;
        }
        bool wasShootout = IsPenaltyShootout;
        _phase.ShowResult();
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
            && !wasShootout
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
        ShowScore(wasShootout);
        if (!fullTime)
        {
            uiGameTime.SetHalfTime();
        }
        else
        {
            PenaltyArrow.Hide();
            if (!shootout)
            {
                camera = WriteResult(wasShootout);
            }
        }
        uiGameResultWindow.SetValues(pause: false);
        if (!IsWaitingForFinalTap)
        {
            uiGameResultWindow.Show();
        }
        CameraFollow.BlurEffect(false);
        CameraFollow.SwitchCameraMode(camera);
    }

    void ShowScore(bool wasShootout)
    {
        var before = wasShootout ? originalMatchResult?.FirstGame : null;
        uiGameResultWindow.SetScore(
            uiGameScore.HomeScore,
            uiGameScore.AwayScore,
            before?.HomeGoals ?? 0,
            before?.AwayGoals ?? 0,
            wasShootout,
            _isPratciseShootout
        );
    }

    /// <summary>Ends the trophy celebration and shows the result.</summary>
    void ShowFinalResult()
    {
        uiGameResultWindow.Show();
        StopConfetti();
        _phase.ShowResult();
        tapToContinueUi.Shown = false;
    }
}
